// What the farm's home and goods cards say, and where its feed bubbles float.
import { EggMove, FarmGoodsType, type FarmEvent, type FarmGoods } from '@/api/farm'
import { offerCard, type GoodsCardTexts } from '@/rules/goods/goodsCard'
import { stockText } from '@/rules/goods/goodsTexts'
import type { Buyer } from '@/rules/goods/offer'

export const farmCard = (goods: FarmGoods, viewer: Buyer): GoodsCardTexts => ({
  ...offerCard({ MarketPrice: 0, ...goods }, viewer),
  tags: [goods.Type === FarmGoodsType.toAdopt ? '立即认养' : '立即购买'],
  sold: stockText(goods, String),
})

const greetings = [
  [18, '晚上好'],
  [14, '下午好'],
  [12, '中午好'],
  [8, '上午好'],
  [6, '早上好'],
  [0, '夜深了'],
] as const
export type Greeting = (typeof greetings)[number][1]

export const greetingAt = (hour: number): Greeting => greetings.find(([from]) => hour >= from)![1]

const verbs: Record<number, string> = {
  [EggMove.bought]: '购买了',
  [EggMove.collected]: '领取了',
  [EggMove.sold]: '出售了',
  [EggMove.sent]: '提货了',
  [EggMove.gift]: '系统赠送了',
}

/** "林**刚刚领取了1枚鸡蛋". Even on the water farm, gifts are eggs. */
export function eventText({ RealName, Type, Price }: FarmEvent, water: boolean) {
  const verb = verbs[Type] ?? (Type === EggMove.laid && !water ? '母鸡产了' : '获得了')
  const unit = water && Type !== EggMove.gift ? '袋澄露之水' : '枚鸡蛋'
  const [initial = ''] = RealName ?? ''
  return `${initial}**刚刚${verb}${Price}${unit}`
}

export interface FarmBubble {
  /** 1 to 5. */
  number: number
  grams: number
  picture: string
  /** In units of a scene that is 750 wide. */
  side: 'left' | 'right'
  inset: number
  top: number
}

const pictures = ['bg_blue_bubble', 'bg_orange_bubble', 'bg_purple_bubble', 'ic_bubble', 'bg_pink_bubble']

/** One bubble a group, so that none covers another. */
const groups = [
  { side: 'left', top: 20, insets: [20, 60, 80] },
  { side: 'left', top: 180, insets: [20, 60, 100] },
  { side: 'right', top: 20, insets: [20, 60, 90] },
  { side: 'right', top: 180, insets: [20, 60, 100] },
  { side: 'right', top: 360, insets: [20, 60, 80] },
] as const

/** The bubbles that the day's log doesn't name, each at a random place. */
export function openBubbles(grams: number[], log: string): FarmBubble[] {
  const anyIndex = ({ length }: readonly unknown[]) => Math.floor(Math.random() * length)
  const free = [...groups]
  return pictures
    .map((name, index) => {
      const { side, top, insets } = free.splice(anyIndex(free), 1)[0]!
      const picture = `/static/coolc/${name}.png`
      return {
        number: index + 1,
        grams: grams[index] ?? 0,
        picture,
        side,
        top,
        inset: insets[anyIndex(insets)]!,
      }
    })
    .filter(({ number }) => !log.includes(String(number)))
}
