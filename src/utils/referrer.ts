// Who brought the user here: his Id, 0 for nobody.
import { currentUser, isMine, type Owned } from '@/framework/signInGuard'
import { readStore, readTabStore, writeStore, writeTabStore } from '@/framework/store'
import { readRecord } from '@/rules/json'
import { referrerId } from '@/rules/inviteCode'
import { globalData } from './globalData'

const key = 'shareid'

/** Each tab of a browser has its own, which a visitor keeps when he signs in. A new tab begins with the latest of all. */
export function storedReferrer(): number {
  const own = readRecord<Owned & { Id: number }>(readTabStore(key))
  return referrerId(own && isMine(own) ? own.Id : readStore(key))
}

export function setReferrer(Id: number) {
  const owner = currentUser()
  globalData.shareid = Id
  writeStore(key, Id)
  writeTabStore(key, Id || owner ? JSON.stringify({ owner, Id }) : '')
}
