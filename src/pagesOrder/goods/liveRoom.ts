// Puts a goods into the live rooms of the platform's mini program.
import type { LiveOffer } from '@/api/liveGoods'
import { drawPoster } from '@/components/device/poster'
import { readRecord } from '@/rules/json'
import { uploadFile } from '@/phone/files'
import { submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'

const side = 300

/** Uploads the centre square of the picture to a URL from the server; resolves with its media id. */
async function uploadCover(picture: string): Promise<string | undefined> {
  const box = { x: 0, y: 0, width: side, height: side }
  const file = await drawPoster(side, side, [{ picture, ...box, cover: true }], { fineness: 1, quality: 1 })
  if (!file) return void showNone('图片转换失败！')
  const refused = '封面上传失败，请重试'
  const permit = await submit('WeChatWeb/getTokenurl', {}, { accepted: ({ Key }) => !!Key, refused })
  if (!permit?.Key) return undefined
  const answer = await uploadFile(permit.Key, { file })
  const { media_id } = readRecord<{ media_id?: string }>(answer) ?? {}
  if (!media_id) showNone(refused)
  return media_id
}

export async function addLiveGoods(picture: string, offer: LiveOffer): Promise<void> {
  const goodsimg = await uploadCover(picture)
  if (!goodsimg) return
  const unsure = '没有收到结果，商品可能已经添加，请先到直播间查看'
  if (await submit('WeChatWeb/addgoods', { goodsimg, ...offer }, { unsure })) showNone('商品添加成功')
}
