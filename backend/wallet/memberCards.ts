// Member cards: a balance at one merchant, topped up with the merchant's bonus.
import { SchemeLevel } from '@/api/levels'
import { CardList, type MembershipCard } from '@/api/wallet'
import type { MemberCard } from '../account/userRecords'
import { packageLevel } from '../cashier/bills'
import { cashierOf, giftAt } from '../cashier/cashierRecords'
import { byId, type Db } from '../core/db'
import { number } from '../core/fields'
import { page, refuse, type Topic } from '../core/topic'
import { joinLevelAt, openJoinLevel } from '../levels/scheme'
import { createOrder } from '../orders/orderBook'
import { limitOf, sentAmount } from './amounts'
import { book, cardOf } from './ledger'
import { buyerOf } from './topUps'

/** Every merchant issues cards; bonuses and packages come with a cashier. */
function cardIssuer(db: Db, sentId: unknown) {
  // An unknown id and a user without a business end in the same refusal. refuse doesn't return, so
  // the lines below can rely on a merchant.
  const merchant = byId(db.users, number(sentId))
  if (!merchant?.IsBusiness) refuse('该商家未开通会员卡')
  const { Id: MerchId, ShopName, NickName, Mobile: ManageTel } = merchant
  // Stands in for the cashier record when the merchant has none, so it needs the same fields that
  // callers read. The empty MemberShip and the false IsJoin mean no bonus and no packages. An
  // empty ShopName falls back to NickName.
  const plain = { MerchId, Title: ShopName || NickName, ManageTel, MemberShip: '', IsJoin: false }
  return cashierOf(db, MerchId) ?? plain
}

/**
 * Gives an array of one or none, so that flatMap drops cards whose merchant is gone or no longer a
 * business.
 */
function cardView(db: Db, { MerchId, followed, Merchbalance }: MemberCard): MembershipCard[] {
  const merchant = byId(db.users, MerchId)
  if (!merchant?.IsBusiness) return []
  const store = db.stores.find((store) => store.MerchId === MerchId)
  return [
    {
      BeBuyUserId: MerchId,
      Name: merchant.ShopName || merchant.NickName,
      Logo: merchant.ShopLogo,
      FollowStatus: Number(followed),
      MemberShip: cashierOf(db, MerchId)?.MemberShip ?? '',
      Address: store?.Address ?? merchant.Address,
      Mobile: merchant.Mobile,
      ImId: merchant.ImUid,
      Credit_balance: Merchbalance,
    },
  ]
}

export const memberCards: Topic = {
  start(db) {
    // Both amounts go through book with the merchant's id, which picks the card that they belong
    // to.
    const buyer = byId(db.users, 101)!
    book(db, buyer, 'Merchbalance', 200, '会员卡充值', { MerchId: 2002 })
    book(db, buyer, 'Merchbalance', 68.5, '会员卡充值', { MerchId: 2011 })
  },
  endpoints: {
    'ShopInfo/GetMemberShipInfo': (db, user, request) => {
      const { MerchId, MemberShip, Title, IsJoin, ManageTel } = cardIssuer(db, request.MerchId)
      return {
        CommInfo: MemberShip,
        MerchName: Title,
        ImUid: byId(db.users, MerchId)?.ImUid ?? '',
        ManageTel,
        Credit_balance: cardOf(db, user, MerchId).Merchbalance,
        IsJoin,
        UIsJoin: joinLevelAt(db, user, MerchId) > SchemeLevel.none,
      }
    },

    'ShopInfo/GetMembershipCardInfo': (db, user, request) => {
      // Under CardList.cards a card with a balance of 0 is left out; with another Type it stays in
      // the list.
      const held = db.cards.filter(
        ({ UserId, Merchbalance }) =>
          UserId === user.Id && (number(request.Type) !== CardList.cards || Merchbalance > 0),
      )
      // The cards are turned into views before paging, so that dropped ones don't leave gaps in a
      // page or count towards TotalPage.
      const { rows, TotalPage } = page(
        held.flatMap((card) => cardView(db, card)),
        request,
      )
      return { MembershipCardInfo: rows, TotalPage }
    },

    'UserInfo/StoreMerberRechargeInfo': (db, user, request) => {
      const issuer = cardIssuer(db, request.MerchId)
      const Price = sentAmount(request.RechargeMoney, limitOf(user))
      // The level travels in the order as its subject, and cardTopUp below reads it back as
      // JoinLevel once the order is paid.
      const subject = packageLevel(issuer, number(request.JoinLevel), Price)
      const { MerchId, MemberShip } = issuer
      // The gift is worked out now and kept in the order, so what is credited later is the gift at
      // the time of ordering.
      const fields = { Price, MerchId, subject, cardGift: giftAt(Price, MemberShip) }
      return { CommInfo: createOrder(db, user, 'cardTopUp', fields).OrderSn }
    },
  },
  settled: {
    cardTopUp(db, order) {
      // An order without a gift counts as 0 here. A subject of 0 or none credits the card but
      // opens no level.
      const { MerchId, Price, subject: JoinLevel, cardGift = 0 } = order
      const buyer = buyerOf(db, order)
      book(db, buyer, 'Merchbalance', Price, '会员卡充值', { MerchId })
      book(db, buyer, 'Merchbalance', cardGift, '会员卡充值赠送', { MerchId })
      if (JoinLevel) openJoinLevel(db, buyer, { MerchId, JoinLevel })
    },
  },
}
