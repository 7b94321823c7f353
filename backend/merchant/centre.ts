// What the merchant centre shows: counters, the profile and the list of customers.
import { CustomerKind, microMerchant, type Customer } from '@/api/merchantCentre'
import { ShopKind } from '@/api/onboarding'
import { OrderStatus } from '@/api/orders'
import type { User } from '../account/userRecords'
import { cashierOf } from '../cashier/cashierRecords'
import { fen, total, yuan } from '../checkout/orderSums'
import { byId, today, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { page, refuse, type Topic } from '../core/topic'
import { countByState, isListed, refundable } from '../orders/orderViews'
import { mayClaimSubsidy } from '../tasks/dayRecords'
import { todaysPart } from '../tasks/subsidies'
import { listedPerson } from '../teams/teammates'

export const centreTables = () => ({
  /** The shops' customer-service accounts on WeChat. */
  serviceAccounts: [] as { MerchId: number; name: string }[],
})

/**
 * Leaves out orders that are hidden from this merchant. `salesOf` keeps them, so hiding a paid
 * order does not lower the day's takings or lose a customer.
 */
const ordersAt = (db: Db, { Id }: User) =>
  db.orders.filter((order) => order.MerchId === Id && isListed(order) && !order.hiddenFrom.includes(Id))

/**
 * Compares states by number: whatever stands at `paid` or above counts as a sale.
 */
const salesOf = (db: Db, { Id }: User) =>
  db.orders.filter((order) => order.MerchId === Id && isListed(order) && order.Status >= OrderStatus.paid)

/** Everybody who has bought from the merchant, follows the shop or holds its card. */
function customersOf(db: Db, merchant: User): (Customer & { isMember: boolean })[] {
  const sales = salesOf(db, merchant)
  // A card counts if it is followed, has a balance or has a level; one with none of these does not
  // make a customer.
  const cards = db.cards.filter(
    (card) => card.MerchId === merchant.Id && (card.followed || card.Merchbalance || card.JoinLevel),
  )
  // The set keeps the first occurrence of each id, so reversing beforehand puts the latest entries
  // in front. Sales to 5, 7 and 5 and a card of 9 give 9, 5, 7.
  const ids = new Set([...sales, ...cards].map(({ UserId }) => UserId).reverse())
  // Merchants are not customers of their own shop.
  ids.delete(merchant.Id)
  return [...ids]
    .flatMap((Id) => byId(db.users, Id) ?? [])
    .map((person) => {
      const card = cards.find(({ UserId }) => UserId === person.Id)
      // The times are texts that begin with the year, so plain sorting puts them in order of time:
      // the first is the earliest purchase, the last the most recent.
      const days = sales.flatMap(({ UserId, PayTime }) => (UserId === person.Id ? PayTime : [])).sort()
      // Without a purchase `BuyDate` falls back to the day the card was made, and `RecentBuyDate`
      // stays empty. Following alone does not make a member; that takes a balance or a level.
      return {
        ...listedPerson(db, merchant, person),
        IsShop: person.IsShop,
        BuyDate: (days[0] ?? card?.createTime ?? '').slice(0, 10),
        RecentBuyDate: days.at(-1)?.slice(0, 10) ?? '',
        Credit_balance: card?.Merchbalance ?? 0,
        isMember: !!(card?.Merchbalance || card?.JoinLevel),
      }
    })
}

const serviceAccountOf = (db: Db, { Id }: User) => db.serviceAccounts.find(({ MerchId }) => MerchId === Id)

/**
 * An empty name is refused, both when adding and when renaming an account.
 */
const serviceName = (name: unknown) => text(name) || refuse('请输入客服昵称')

export const centre: Topic = {
  endpoints: {
    'ShopInfo/GetShopCountInfo': (db, user) => {
      const deals = salesOf(db, user).filter(({ PayTime }) => PayTime.startsWith(today(db)))
      // The takings are added up in `fen` and turned back to `yuan` at the end, which avoids
      // rounding errors of decimal sums. `Type` comes from the application for a micro shop and
      // otherwise from the user.
      return {
        TodayDealCount: deals.length,
        TodayDealPrice: yuan(total(deals, (order) => fen(refundable(order)))),
        Merch_balance: user.balances.Merch_balance,
        CustomerNum: customersOf(db, user).length,
        CStatus: !!cashierOf(db, user.Id)?.Status,
        ShareReward: todaysPart(db, user),
        IsJoin: user.IsJoin,
        IsBoss: user.IsJoin && user.JoinLevel >= 2,
        LevelName: user.RecommendLevel ? `Vip.${user.RecommendLevel}` : '',
        Type: db.applications[user.Id]?.Type === ShopKind.micro ? microMerchant : user.MerchType,
        max_ratio: user.max_ratio,
      }
    },

    'ShopInfo/GetOrderNumInfo': (db, user) => ({
      ...countByState(ordersAt(db, user)),
      IsJihuo: mayClaimSubsidy(db, user),
      MiaoShaCredit: user.balances.MiaoShaCredit,
    }),

    'StoreInfo/GetMerchInfo': (db, user) => ({
      ShopLogo: user.ShopLogo,
      ShopName: user.ShopName,
      Cbtel: user.Mobile,
      open_kfid: serviceAccountOf(db, user) ? `wk${user.Id}` : '',
      max_ratio: user.max_ratio,
      Alipay_ratio: user.AliPayOpenId ? user.max_ratio : 0,
    }),

    'WeChatWeb/AddKefu': (db, user, { name }) => {
      if (!user.IsBusiness) refuse('您还不是商家')
      if (serviceAccountOf(db, user)) refuse('客服账号已存在')
      // The name is checked while the entry is being built, so a refused name adds no account.
      db.serviceAccounts.push({ MerchId: user.Id, name: serviceName(name) })
      return { Info: '客服添加成功' }
    },

    'WeChatWeb/XiuKefu': (db, user, { name }) => {
      const account = serviceAccountOf(db, user) ?? refuse('请先添加客服')
      account.name = serviceName(name)
      return { Info: '客服修改成功' }
    },

    'ShopInfo/GetMyCustomerBuyListInfo': (db, user, request) => {
      const membersOnly = number(request.Type) === CustomerKind.members
      // Lets everybody through unless members only were asked for.
      const wanted = customersOf(db, user).filter(({ isMember }) => isMember || !membersOnly)
      const { rows, TotalPage } = page(wanted, request)
      // `isMember` serves the filter above and is taken out of the answer.
      return { TotalPage, MyCustomerBuyListInfo: rows.map(({ isMember, ...customer }) => customer) }
    },
  },
}
