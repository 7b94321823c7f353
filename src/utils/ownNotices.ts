// The notices that the app itself makes, of what a page or a reply of the platform says.
import { readStore, writeStore } from '@/framework/store'
import { showNotice, type Notice } from '@/phone/notices'
import { CreateGuid } from './guid'

const markKey = 'noticeMark'

/** Only this device knows it, so no push can carry it. It is kept, since a notice outlasts a reload. */
function ownMark(): string {
  const mark = readStore(markKey) ?? CreateGuid()
  writeStore(markKey, mark)
  return mark
}

export const isOwn = ({ mark }: Notice['payload']) => mark === ownMark()

/** A tap opens its page with the whole query. */
export const showOwnNotice = (notice: Notice) =>
  showNotice({ ...notice, payload: { ...notice.payload, mark: ownMark() } })
