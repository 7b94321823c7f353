// What a slot offers once all its steps are done.
import { ListKind } from '@/api/goodsLists'
import { UpgradeFace } from '@/api/levels'
import { StartUpEntry } from '@/api/subsidyTab'
import { slotRewards } from '@/api/tasks'
import { showRedPacket, type Packet } from '@/components/dialogs'
import { openPage } from '@/framework/navigation'
import { writeStore } from '@/framework/store'
import { playSound } from '@/phone/sound'
import { earnsSubsidy, pointsOrSubsidy, shownReward, type Tasks } from '@/rules/tasks'
import { submit } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { goodsOfferText } from './figures'
import { visitWeChat } from './programs'
import { cue, type SlotOffer } from './slots'

/** The name of what clock-ins add to. */
export const accountName = (record: Tasks) => (earnsSubsidy(record) ? '消费补贴' : '本月积分')

/**
 * What `showOffer` needs for one offer. `packet` may have to ask the server first, and undefined
 * from it ends the offer without a dialog; `take` runs only if the user agrees.
 */
interface Offering {
  /** `slot`: the one whose video was last offered. */
  packet: (record: Tasks, slot: number) => Packet | Promise<Packet | undefined>
  take: () => unknown
}

/**
 * `Type` is the slot number that `showOffer` passes on. A reply without an `Id` isn't accepted,
 * and without goods there is no packet.
 */
async function goodsPacket(record: Tasks, Type: number): Promise<Packet | undefined> {
  const goods = await submit(
    'Public/UserInfo/GetGoods',
    { Type, UserId: session.user.Id },
    { loading: '加载中', accepted: ({ Id }) => !!Id, refused: '暂无特价商品' },
  )
  if (!goods) return undefined
  // The defaults satisfy the types of `goodsOfferText`; a missing title or picture is replaced
  // below.
  const { Id = 0, ShortTitle, Thumb, ProductPrice = 0, CostPrice = 0 } = goods
  return {
    title: ShortTitle || '特价商品',
    picture: Thumb || '/static/logo.png',
    note: goodsOfferText({ Id, ProductPrice, CostPrice }, session.buyer, record),
    button: '确定购买',
  }
}

/**
 * The `Record` type makes the compiler demand an entry for a newly added `SlotOffer`. Packets are
 * built on demand, so their amounts and wording follow the record of that moment.
 */
const offers: Record<SlotOffer, Offering> = {
  shopping: {
    packet: goodsPacket,
    take: () => openPage('pagesOrder/shopgoods/index', { type: ListKind.newcomers }),
  },
  parcels: {
    packet: (record) => ({
      title: `享5折寄件，寄件领${accountName(record)}`,
      amount: shownReward(slotRewards.parcels, record),
      note: `退换货时选择来这里寄快递，赚${pointsOrSubsidy(record)}`,
      button: '我要寄件',
    }),
    take: () => openPage('pagesKuaidi/index/index'),
  },
  cinema: {
    packet: (record) => ({
      title: `享5折优惠购电影票，赚${pointsOrSubsidy(record)}`,
      amount: shownReward(slotRewards.cinema, record),
      note: '每张电影票传统价格再便宜5元/张',
      button: '我要购电影票',
    }),
    take: () => visitWeChat('pages/cps/index?butie=8'),
  },
  startUp: {
    // Needs no record: the amount goes in unconverted, without `shownReward`, and the wording is
    // the same for everyone.
    packet: () => ({
      title: '开通店长链动创业，赚创业补贴',
      amount: slotRewards.startUp,
      note: '购买1单，销售3单，即可享免单创业',
      button: '参加店长创业',
    }),
    take: () => openPage('pagesNewShop/vipshop/vipshop', { type: UpgradeFace.scheme }),
  },
  taxi: {
    packet: (record) => ({
      title: `领取打车优惠券便宜，赚${pointsOrSubsidy(record)}`,
      amount: shownReward(slotRewards.taxi, record),
      note: '公交，地铁，网约车等等统统优惠',
      button: '我要领打车券',
    }),
    take() {
      // Written before the page opens, so that the entry is in the store when the page starts; the
      // address itself carries no parameter.
      writeStore('butie', StartUpEntry.taxi)
      openPage('pages/cps/index')
    },
  },
}

/**
 * The sound starts at once and isn't waited for, while a packet may still be loading. `lastSlot`
 * falls back to 1 when no video slot has been tapped since the page was set up.
 */
export async function showOffer(offer: SlotOffer, record: Tasks, lastSlot = 1) {
  void playSound(cue(offer, record))
  const packet = await offers[offer].packet(record, lastSlot)
  if (packet && (await showRedPacket(packet))) await offers[offer].take()
}
