// The poster of a goods: its picture, the sharer's price and a code that opens its page.
import { drawPoster, drawQr, type Step } from '@/components/device/poster'
import { webLink } from '@/components/links/share'
import { publicName } from '@/rules/member'
import { session } from '@/utils/session'
import { wrapText } from './wrapText'
import { friendsPrice, picturesOf, type SharedGoods } from './sharedGoods'

const rainbow = ['#F27121', '#8A2387', '#1b82d2']

/** 375 × 535; `undefined` when the goods' picture fails to load. */
export async function drawGoodsPoster(goods: SharedGoods): Promise<Blob | undefined> {
  const { Id, Avatar } = session.user
  const link = webLink('pagesOrder/goods/goods', { id: goods.Id, shareid: Id })
  const code = await drawQr(link, {
    size: 300,
    level: 'H',
    margin: 12,
    frame: rainbow,
    logo: Avatar || '/static/logo.png',
  })
  const width = 238 // up to the code
  const lines = wrapText(goods.Title, 341).slice(0, 2)
  const [name = ''] = wrapText(publicName(session.user), 210) // leaves room beside the scan hint
  const bottom = 380 + 21 * lines.length
  const texts: Step[] = [
    ...lines.map((text, index) => ({ text, x: 17, y: 401 + 21 * index, width, size: 14, color: '#333' })),
    {
      text: `特价${friendsPrice(goods)}`,
      x: 17,
      y: bottom + 41,
      width,
      size: 23,
      color: '#f00',
      bold: true,
    },
    { text: '长按识别二维码购买', x: 254, y: 515, size: 12, color: '#333' },
    { text: `${name}-推荐给您！`, x: 17, y: bottom + 95, size: 14, color: '#333' },
    { text: '电话费，电费，快递费，电影票等8折优惠！', x: 17, y: bottom + 70, size: 12, color: '#f00' },
  ]
  return drawPoster(375, 535, [
    { picture: picturesOf(goods)[0]!, x: 0, y: 0, width: 375, height: 375, cover: true },
    { picture: code, x: 260, y: 390, width: 100, height: 100 },
    ...texts,
  ])
}
