// Puts a goods into the live rooms of the platform's mini program.
import { drawPoster } from '@/flows/poster'
import { readRecord } from '@/framework/page'
import { uploadFile } from '@/phone/files'
import { postUrl, showNone, type Reply } from '@/utils/httpClient'

interface LiveOffer {
  name: string
  /** 1 one price, 2 from `price` to `price2`, 3 `price` in place of `price2`. */
  priceType: number
  price: string | number
  price2: string | number
  /** The page that opens from the live room, without a leading slash. */
  url: string
}

const side = 300

/** The middle of the picture goes first, to an address that the server hands out. */
async function uploadCover(picture: string): Promise<string | undefined> {
  const place = { x: 0, y: 0, width: side, height: side }
  const file = await drawPoster(side, side, [{ picture, ...place, cover: true }], { fineness: 1, quality: 1 })
  if (!file) return void showNone('图片转换失败！')
  const permit = await postUrl<Reply & { Key?: string }>('WeChatWeb/getTokenurl')
  const answer = permit?.Key ? await uploadFile(permit.Key, { file }) : undefined
  const { media_id } = readRecord<{ media_id?: string }>(answer) ?? {}
  if (!media_id) showNone(permit?.Info || '封面上传失败，请重试')
  return media_id
}

export async function addLiveGoods(picture: string, offer: LiveOffer): Promise<void> {
  const goodsimg = await uploadCover(picture)
  if (!goodsimg) return
  const reply = await postUrl('WeChatWeb/addgoods', { goodsimg, ...offer })
  if (!reply) return showNone('网络连接失败，请稍后重试')
  showNone(reply.Result ? '商品添加成功' : reply.Info || '商品没有添加成功，请重试')
}
