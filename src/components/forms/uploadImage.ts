// Uploading pictures to the object store, and deleting them there.
import { ask } from '@/framework/ask'
import { readStore, writeStore } from '@/framework/store'
import { readRecord } from '@/rules/json'
import { uploadFile } from '@/phone/files'
import { photoWithoutPlace } from '@/phone/redraw'
import { videoWithoutPlace } from '@/phone/videoPlace'
import { inviteCode } from '@/rules/inviteCode'
import { CreateGuid } from '@/utils/guid'
import { config } from '@/utils/config'
import { answerOf, confirmed, isLost, isRefused, postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

interface Bucket {
  name: string
  /** Where its pictures are read from. */
  host: string
}
const main: Bucket = { name: config.MainBucket, host: config.MainBucketHost }
const store: Bucket = { name: config.StoreBucket, host: config.StoreBucketHost }

/** Bucket and key of each kind of picture. {code} is the user's invitation code, {time} the start of the upload. */
const folders = {
  'wx/toux': [main, 'wx/toux/{code}/{time}'], // avatars
  'wx/toux/merchant': [main, 'wx/toux/{code}{time}'],
  'wx/shop': [main, 'wx/shop/{code}/{time}'], // shop logos
  dedude: [main, 'dedude/{code}/{id}{time}'], // options of a goods
  pet: [main, 'pet/{code}/{id}{time}'],
  wifi: [main, 'wifi/{code}/{id}{time}'],
  'wifi/share': [main, 'wifi/{code}/share/{id}{time}'],
  storeshop: [store, 'storeshop/{code}/{code}{time}'], // goods
  sellshop: [store, 'sellshop/{code}/{code}{time}'], // proofs of payment
  cellshop: [store, 'cellshop/{code}/{code}{time}'], // selling zones
  sellpay: [store, 'sellpay/{code}/{code}{time}'], // codes for receiving money
  cert: [store, 'cert/{code}/{code}{time}'], // ID cards, licences
  store: [store, 'store/{code}/{code}{time}'],
  refund: [store, 'refund/{id}{time}'],
  chat: [main, 'chat/{code}/{time}'],
} as const satisfies Record<string, readonly [Bucket, string]>
export type ImageFolder = keyof typeof folders

/** Anybody can read a picture whose address he knows: the random end keeps ID cards from being guessed. */
function newKey(pattern: string): string {
  const { Id } = session.user
  const parts: Record<string, number> = { code: inviteCode(Id), id: Id, time: Date.now() }
  return `${pattern.replace(/{(\w+)}/g, (_, name: string) => String(parts[name]))}-${CreateGuid()}`
}

/**
 * The public address of the picture or video; `undefined` after a failure, which shows its toast. Whoever sees it doesn't
 * learn where it was taken.
 */
export async function uploadQiniu(chosen: Blob, folder: ImageFolder): Promise<string | undefined> {
  const [bucket, pattern] = folders[folder]
  const isVideo = chosen.type.startsWith('video/')
  const file = await (isVideo ? videoWithoutPlace : photoWithoutPlace)(chosen)
  if (!file) return void showNone('图片无法读取，请重新选择')
  const key = newKey(pattern) + (isVideo ? '.mp4' : '.jpg')
  const reply = await postUrl('UserInfo/GetQiNiuUploadToken', { Bucket: bucket.name, Type: '1' })
  const permit = answerOf(reply)
  const answer =
    permit?.Temp_Data && (await uploadFile(config.UploadHost, { token: permit.Temp_Data, key, file }))
  const stored = readRecord<{ key?: string }>(answer)?.key
  if (stored) return (permit?.Bucket_Url ?? '') + stored
  showNone((reply?.failure && reply.Info) || (isVideo ? '视频上传失败，请重试' : '图片上传失败，请重试'))
}

export const confirmDelete = (question = '确定要删除这张图片吗？', ok = '确认') =>
  ask(question, { title: '', ok })

/** Deletes an uploaded picture once the user agrees; true when it is gone. */
export async function deleteImage(
  url: string,
  folder: ImageFolder,
  question?: string,
  ok?: string,
): Promise<boolean> {
  if (!(await confirmDelete(question, ok))) return false
  const [bucket] = folders[folder]
  const reply = await postUrl(
    'UserInfo/DeleteQiniuImgInfo',
    { Bucket: bucket.name, BucketUrl: bucket.host, Url: url },
    { loading: '正在删除', quiet: true },
  )
  const unsure = readStore('unsureDeletions') ?? []
  if (isLost(reply)) writeStore('unsureDeletions', [...new Set([...unsure, url])])
  // A server may refuse to delete what an earlier try has deleted. One that knows no user says nothing about it.
  const wasGone = isRefused(reply) && session.signedIn && unsure.includes(url)
  const isGone = wasGone || !!(await confirmed(reply, { refused: '删除失败' }))
  if (isGone) showNone('删除成功')
  return isGone
}
