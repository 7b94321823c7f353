// For every page, an account and a query with which it shows its content. Needs no browser, so scripts can load it too.
import type { Backend, Db } from '../backend'
import { byId, timeNow } from '../backend/core/db'
import type { Order } from '../backend/orders/orderRecords'
import { headOf } from '../backend/orders/orderViews'
import type { Path, Takes } from '@/api'
import { RadarList } from '@/api/articles'
import { CartChange } from '@/api/checkout'
import { FollowAction } from '@/api/favourites'
import { InvitationKind } from '@/api/invitations'
import { OrderStatus, RefundState, type OrderHead } from '@/api/orders'
import { ReceivingKind } from '@/api/receivingAccounts'
import { RewardCode } from '@/api/tasks'
import { TradeSide, type TradeOrder } from '@/api/trades'
import type { QueryOf } from '@/framework/query'
import type { Route } from '@/framework/routes'
import { fromPage } from '@/pagesCart/order/purchases.fixture'
import { refundProgress, refundRequest } from '@/rules/refund'
import type { Stored } from './app'

/**
 * The route parameter ties `query` to what that very page accepts: `visits` maps each Route to its
 * own Visit, so a new route without an entry, or a query with a wrong key, fails the type check.
 * All fields are optional, and an entry without `as` is a guest's visit, as for the login page.
 * The fields that hold a reason take a sentence instead of a flag, so an exception cannot be made
 * without saying why.
 */
interface Visit<R extends Route> {
  /** The signed-in account; a guest without it. */
  as?: number
  /** Adds what the start data lacks. */
  before?: (db: Db, backend: Backend) => void
  /** What an earlier run left in the device store. */
  stored?: Stored
  /** Why the page shows an empty state all the same. */
  empty?: string
  /** The page loads nothing. */
  offline?: true
  /** Why the page needs no retry button when its load fails. */
  noRetry?: string
  /** The same for the load of a tab. */
  noRetryOnTabs?: string
  /** A function where it names start data that differs from run to run, such as an order number. */
  query?: QueryOf<R> | ((backend: Backend) => QueryOf<R>)
}

/**
 * Opens the pages that manage goods for sale, and is the seller (`mid`) whose goods the buyer
 * looks at in the besell pages. sellingGoods searches the store goods of this same account.
 */
const admin = 1
/**
 * The seller that `order` assumes when none is named, so the order pages opened as this account
 * and the buyer's view of them speak of the same orders.
 */
const merchant = 3
/**
 * Serves as the signed-in account on the cashier pages and as `mid` where the buyer visits the
 * restaurant. The page with a collection code needs an order from this seller, so it passes the id
 * to `order`.
 */
const restaurant = 25
/**
 * The helpers below look up orders, trades and the user record for this account. Another id here
 * needs start data with goods orders in each status that the visits ask for, and a requested
 * refund.
 */
const buyer = 101
/**
 * Opens the team pages, where `noteam` also gets this id in its query, and is the `sid` with which
 * the buyer opens the two join pages.
 */
const leader = 106
/**
 * Besides opening its own pages, this account is the other party in the buyer's visits: the
 * receiver in `transfer`, the one who shares a chat invitation, and the `id` of the pages for
 * adding a contact.
 */
const manager = 123
/**
 * Opens all the pagesWifi pages; those about a single code get the first of the backend's
 * wifiCodes through `code`.
 */
const store = 900

/**
 * Many pages take an object as text within their query, so the entries encode it with this. A
 * plain string gains quotes too: json('a') is "a" with the quotes included, which is what the
 * nickname page is given.
 */
const json = JSON.stringify
/**
 * Short names for the statuses by which `order` picks an order. The same value goes into the query
 * as `state` where a page wants it beside the order number, so the two cannot disagree.
 */
const { due, paid, shipped } = OrderStatus

/**
 * One id for the goods page, its sharing page, the merchant's edit form, the video page and the
 * collected goods, so all of them depend on this entry of the start data.
 */
const goods = 1001
/**
 * The preview page receives this whole record as its only cart line, two portions at 12 each,
 * while the edit form receives just the Id and has to load the rest. The underscore in the number
 * is only a separator: the id is 700001.
 */
const dish = { Id: 700_001, Title: '鲜肉馄饨', ProductPrice: 12, CostPrice: 10, shopCount: 2 }
/**
 * Points to the local machine, so no visit depends on an outside site. The web view gets it as it
 * is, the two article pages get it JSON-encoded, and `code` puts it into each record as its link.
 */
const webPage = 'http://127.0.0.1:1/'
/**
 * The address form gets these fields together with the OrderSn of a paid order, which is added in
 * the entry because order numbers differ from run to run.
 */
const recipient = {
  RealName: '林小柚',
  Mobile: '13900000101',
  Province: '江苏省',
  City: '无锡市',
  Area: '滨湖区',
  Address: '梁溪路28号',
}
/**
 * Shared by the three transfer pages. `info` is already JSON text within the query, while `yue`
 * stays a number. The receiver is the manager and the visits are the buyer's, so nobody sends
 * money to themselves.
 */
const transfer = { info: json({ Name: '陈店长', Mobile: '13900000123', LoginAuthId: manager }), yue: 800 }

/**
 * The two values of the one specification; `matrix` and `spec` are both derived from this list, so
 * that their texts agree.
 */
const colours = ['红色', '蓝色'].map((content) => ({ content, url: '' }))
/**
 * One row for each colour and one cell in each row, so two colours give [[red], [blue]].
 * `params1Content` holds the whole colour object, whereas `paramsId` holds only its text. The
 * specification queries below encode this table or a cell of it.
 */
const matrix = colours.map((colour) => [
  {
    params1Title: '颜色',
    params1Content: colour,
    paramsId: colour.content,
    ProductPrice: 20,
    CostPrice: 16,
    Stock: 5,
  },
])
/**
 * The whole table as text, for the pages that edit all options at once. The merchant's and the
 * restaurant's version of that page share it.
 */
const specMatrix = { option: json(matrix), itemnum: 1, max_ratio: 20 }
/**
 * The same query for the page that edits a single option. `option` stands after the spread and so
 * replaces the table by its first cell: the text is one object, not an array of rows. The `!` is
 * for the type checker alone, since `colours` is not empty.
 */
const specOption = { ...specMatrix, option: json(matrix[0]![0]) }
/**
 * Gives one entry for each colour, so two entries with the same title, and `SpecItem` is a single
 * colour object in each, not a list.
 */
const spec = json(colours.map((SpecItem) => ({ Title: '颜色', SpecItem, displayorder: 1 })))
/**
 * For the pages that edit the values of a specification: they get the table and `spec` side by
 * side, both already encoded as text. `tle` repeats the title used in `matrix` and `spec`, so a
 * change of one has to be made in all three.
 */
const specValues = { option: json(matrix), itemnum: 1, tle: '颜色', num: 0, spec }
/**
 * A list with one title and content pair, encoded like the other form data and shared by the two
 * pages that edit parameters.
 */
const params = { param: json([{ title: '产地', content: '江苏无锡' }]) }

/**
 * Filters anew at each call, so it sees what a visit has changed in the database. Orders of
 * another kind are left out even if they are the buyer's, and the database's order is kept, which
 * decides what the `find` calls below return.
 */
const ordersOf = ({ db }: Backend) =>
  db.orders.filter(({ UserId, kind }) => UserId === buyer && kind === 'goods')
/**
 * Takes the first of the buyer's goods orders that matches both status and seller. The start data
 * has to hold one: the `!` only quiets the type checker, and without a match the `OrderSn` that
 * callers read would throw. With `order(backend, paid)` the seller is account 3; the collection
 * code page passes 25 as the third argument.
 */
const order = (backend: Backend, status: number, seller = merchant) =>
  ordersOf(backend).find(({ Status, MerchId }) => Status === status && MerchId === seller)!
/**
 * Goes by the refund state and ignores status and seller, since a requested refund is kept in a
 * field of its own. Only the page that shows a refund's progress uses it.
 */
const refunding = (backend: Backend) =>
  ordersOf(backend).find((one) => one.RefundState === RefundState.requested)!
/**
 * Turns a stored order into the form in which the API describes it, because refundRequest and
 * refundProgress are handed that form. For the refund pages the way is thus: find the order, build
 * its head, derive the request or progress from it, and encode that as `a`.
 */
const head = ({ db }: Backend, of: Order) =>
  headOf(db, of, byId(db.users, buyer)!, RewardCode.order) as OrderHead

/**
 * Asks the backend through its API, signed in as the buyer, instead of reading `db.trades`, so the
 * page is handed a trade in the shape in which the list delivers it. The result is JSON text, used
 * by the page of a single trade and by the report page.
 */
function trade({ call, tokenOf }: Backend) {
  // The side has to agree with the `type: TradeSide.bought` that the trade page gets beside the
  // result. The first page is enough, since only its first entry is used.
  const asked = { Type: 1, SType: TradeSide.bought, UserId: buyer, PageIndex: 1, PageSize: 10 }
  // The type is only asserted here, not checked: a renamed `OrderList` would show up when the
  // visit is built and not in the type check.
  const reply = call('StoreInfo/GetStoreMyOrderListInfo', asked, tokenOf(buyer)) as {
    OrderList: TradeOrder[]
  }
  // At least one bought trade is needed. From an empty list index 0 is undefined, for which
  // JSON.stringify returns undefined and not a string.
  return json(reply.OrderList[0])
}

/** Paid, and not collected yet. */
const waybill = ({ db }: Backend) => db.waybills.at(-2)!
/**
 * Takes the first record of a list, adds the link and encodes both under `info`; a list that
 * starts with { Id: 7 } gives the text of { Id: 7, link }. The parameter is any list of objects,
 * so Wi-Fi codes, cars and pets all fit. `link` comes after the spread and therefore wins over a
 * link of the record itself.
 */
const code = ([first]: object[]) => ({ info: json({ ...first, link: webPage }) })

/** The start data's last order may be yesterday's. */
const buyerSignedIn = (db: Db) => void (byId(db.users, buyer)!.lastSignIn = timeNow(db))

/** A call that the account has made before the visit. */
const after =
  <P extends Path>(as: number, path: P, data: Partial<Takes<P>>) =>
  (_db: Db, { call, tokenOf }: Backend) =>
    void call(path, data, tokenOf(as))

/**
 * Without this the cart page would depend on what the start data has in the cart. `after` returns
 * a function in the shape of `before`, which is why its result is called at once with the same two
 * arguments.
 */
function inCart(db: Db, backend: Backend) {
  // Looks the goods up by a part of the title, so the id need not be known here. Some goods must
  // carry that text, or reading `Id` throws.
  const GoodsId = db.goods.find(({ Title }) => Title.includes('毫茶'))!.Id
  after(buyer, 'ShopInfo/UpdateCartInfo', { Type: CartChange.add, GoodsId, Total: 2 })(db, backend)
}
/**
 * Being a const, it keeps its literal type, which `after` needs to accept it as a Path and to
 * check the data of exactly this call. The `Type` in that data tells whether goods or an article
 * is meant.
 */
const follow = 'UserInfo/FollowArticleGoodsInfo'
/**
 * Made by the buyer, who then opens the collection page, so that the list there has an entry.
 */
const collectedGoods = after(buyer, follow, { Type: FollowAction.collectGoods, GoodsId: goods })
/**
 * Made by the manager, because the article list is opened with that account; a call by the buyer
 * would be stored for somebody else.
 */
const collectedArticle = after(manager, follow, { Type: FollowAction.collectArticle, ArticleId: 1 })
/**
 * The order is the buyer's, although the page that needs it is opened as the manager: it lists
 * commission orders, not the visitor's own purchases.
 */
const orderedLevel = after(buyer, 'UserInfo/UpgradeCommission', { LevelId: 1 })
/**
 * Writes the user record directly, with no call to the API, before the merchant opens the team
 * page. The parentheses are needed: `void` binds tighter than `=`, so without them the line would
 * not parse.
 */
const managerJoined = (db: Db) => void (byId(db.users, manager)!.AgentId = merchant)
/**
 * The first store goods that belong to account 1, which also opens the edit page, so the form is
 * filled with goods of its own. The `!` relies on the start data having such goods.
 */
const sellingGoods = ({ db }: Backend) => db.storeGoods.find(({ MerchId }) => MerchId === admin)!

/**
 * A value for `empty`, shared by the refund progress page and the page after a payment. Both are
 * also marked offline.
 */
const onlyANotice = 'one line of text is the whole page'
/**
 * A value for `empty` as well. Each entry that uses it is marked offline too, so a page that
 * starts to load something has to lose both.
 */
const placeholder = 'a placeholder: the platform has nothing behind this address'

// One line a route, however long.
// prettier-ignore
export const visits: { [R in Route]: Visit<R> } = {
  'pages/index/index': { as: buyer },
  'pages/member/index': { as: buyer },
  'pages/xfshop/index': { as: buyer },
  'pages/category/index': { as: buyer },
  'pages/city/index': { as: buyer, query: { name: '无锡市' } },
  'pages/cps/index': { as: buyer },
  'pages/subNVue/reward': { as: buyer, offline: true },

  'pagesCart/cps/cps': { as: buyer },
  'pagesCart/faq/index': { as: buyer, query: { type: 2 } },
  'pagesCart/order/create': { as: buyer, query: (backend) => ({ a: json(fromPage(backend, '明前毫茶')) }) },
  'pagesCart/cartshop/index': { as: buyer, before: inCart },
  'pagesCart/search/index': { as: buyer, stored: { searchList: ['水蜜桃'] }, noRetry: 'it loads only suggestions' },
  'pagesCart/search/searchResult': { as: buyer, query: { searchText: '茶' } },
  'pagesCart/pay/paysuccess': { as: buyer, query: (backend) => ({ oid: order(backend, paid).OrderSn }) },
  'pagesCart/adpage/adpage': { as: buyer, offline: true },
  'pagesCart/subNVue/reward': { as: buyer, offline: true },
  'pagesCart/coupon/meituan': { as: buyer, offline: true },
  'pagesCart/coupon/ele': { as: buyer, offline: true, empty: placeholder },
  'pagesCart/qunfa/qunfa': { as: manager },

  'pagesNewDetail/index/index': { as: buyer },
  'pagesNewDetail/shoplist/index': { as: buyer, offline: true, empty: placeholder },
  'pagesNewDetail/circle/circle': { as: manager },
  'pagesNewDetail/circle/track': { as: manager, query: { id: RadarList.all } },

  'pagesCommission/joinvip/index': { as: buyer },
  'pagesCommission/index/index': { as: manager },
  'pagesCommission/tixiansl/tixiansl': { as: manager },
  'pagesCommission/tixianle/tixianle': { as: manager, query: { CanCashCommission: 100 } },
  'pagesCommission/tixianmx/tixianmx': { as: manager },
  'pagesCommission/tuiguangmx/tuiguangmx': { as: manager },
  'pagesCommission/orderlist/index': { as: manager, before: orderedLevel },
  'pagesCommission/kehuzuizong/kehuzuizong': { as: manager, offline: true, empty: placeholder },
  'pagesCommission/userindex/index': { as: buyer, query: { mid: restaurant } },
  'pagesCommission/pay/index': { as: buyer, query: (backend) => ({ oid: order(backend, due).OrderSn }) },
  'pagesCommission/addShopStore/addShopStore': { as: manager, offline: true },
  'pagesCommission/gaodepoi/gaodepoi': { as: manager, offline: true, query: { kw: '餐厅', latitude: 31.562127, longitude: 120.266982 } },
  'pagesCommission/fulizhuanqu/fulizhuanqu': { as: manager },

  'pagesOrder/index/index': { as: buyer },
  'pagesOrder/sindex/index': { as: merchant },
  'pagesOrder/sindex/item': { as: merchant, query: (backend) => ({ osn: order(backend, paid).OrderSn, state: paid }) },
  'pagesOrder/goods/sharegoods': { as: buyer, noRetryOnTabs: 'copying the text asks for its link again', query: { id: goods } },
  'pagesOrder/goods/index': { as: buyer, offline: true, empty: placeholder },
  'pagesOrder/goods/goods': { as: buyer, query: { id: goods } },
  'pagesOrder/index/item': { as: buyer, query: (backend) => ({ osn: order(backend, shipped).OrderSn, state: shipped }) },
  'pagesOrder/index/applysq': { as: buyer, offline: true, query: (backend) => ({ a: json(refundRequest(head(backend, order(backend, paid)))) }) },
  'pagesOrder/index/applyjd': { as: buyer, offline: true, empty: onlyANotice, query: (backend) => ({ a: json(refundProgress(head(backend, refunding(backend)))) }) },
  'pagesOrder/index/editAddress': { as: buyer, offline: true, query: (backend) => ({ a: json({ ...recipient, OrderSn: order(backend, paid).OrderSn }) }) },
  'pagesOrder/shopgoods/index': { as: buyer },
  'pagesOrder/shopping/index': { as: buyer, offline: true },
  'pagesOrder/sendgoods/sendgoods': { as: merchant, query: (backend) => ({ ordersn: order(backend, paid).OrderSn }) },
  'pagesOrder/index/applycode': { as: buyer, query: (backend) => ({ osn: order(backend, paid, restaurant).OrderSn, state: paid }) },
  'pagesOrder/gukechaxun/gukechaxun': { as: merchant },
  'pagesOrder/kuaichong/kuaichong': { as: buyer, offline: true, empty: placeholder },

  'pagesShui/index/index': { as: buyer },

  'pagesChi/index/index': { as: buyer },
  'pagesChi/addChi/addChi': { as: buyer },
  'pagesChi/dingorder/dingorder': { as: buyer },
  'pagesChi/dispatch/dispatch': { as: buyer },
  'pagesChi/sellstore/sellstore': { as: buyer },
  'pagesChi/market/market': { as: buyer },
  'pagesChi/buystore/buystore': { as: buyer },
  'pagesChi/yozfarm/yozfarm': { as: buyer },
  'pagesChi/orderlist/orderlist': { as: buyer },
  'pagesChi/renyang/renyang': { as: buyer },
  'pagesChi/renyanglist/renyanglist': { as: buyer },

  'pagesMemberShop/index/index': { as: buyer, query: { sid: merchant } },
  'pagesMemberShop/register/register': { as: buyer, offline: true, query: { id: 1 } },
  'pagesMemberShop/join/index': { as: buyer, noRetry: 'who has no application yet may be refused it, and finds the empty form' },
  'pagesMemberShop/register/businesslicense': { as: buyer, offline: true, query: { Comproperty: 1 } },
  'pagesMemberShop/register/nobusinesslicense': { as: buyer, offline: true },
  'pagesMemberShop/register/accountinformation': { as: buyer, offline: true, query: { Comproperty: 1 } },
  'pagesMemberShop/register/bankLists': { as: buyer },
  'pagesMemberShop/register/PayingBank': { as: buyer, query: { province: '江苏省', city: '无锡市', bankName: '中国工商银行' } },
  'pagesMemberShop/paycode/index': { as: buyer },
  'pagesMemberShop/paycode/payment': { as: buyer, query: { mid: restaurant } },
  'pagesMemberShop/paycode/payqrcode': { as: restaurant, offline: true, query: { mid: restaurant } },
  'pagesMemberShop/paycode/gethering': { as: restaurant, query: { mid: restaurant } },
  'pagesMemberShop/shopduiyou/shopduiyou': { as: merchant, before: managerJoined },
  'pagesMemberShop/myxuanhuo/myxuanhuo': { as: merchant },
  'pagesMemberShop/webview/webview': { as: buyer, offline: true, query: { url: webPage } },
  'pagesMemberShop/wechat/wechat': { as: manager, offline: true, query: { url: json(webPage), title: '秋季养生' } },
  'pagesMemberShop/wechat/nowechat': { as: manager, offline: true, query: { url: json(webPage), title: '秋季养生' } },
  'pagesMemberShop/addgoods/addgoods': { as: merchant, query: { id: goods } },
  'pagesMemberShop/shopguanli/shopguanli': { as: merchant },
  'pagesMemberShop/addgoods/editShopParam': { as: merchant, offline: true, query: params },
  'pagesMemberShop/shopcate/index': { as: buyer },
  'pagesMemberShop/shopcate/shopcate': { as: buyer, offline: true, empty: placeholder },
  'pagesMemberShop/addgoods/editGoodsSpec': { as: merchant, offline: true, query: specValues },
  'pagesMemberShop/addgoods/editGoodsOption': { as: merchant, offline: true, query: specMatrix },
  'pagesMemberShop/addgoods/setGoodsOption': { as: merchant, offline: true, query: specOption },
  'pagesMemberShop/storeguanli/index': { as: restaurant },
  'pagesMemberShop/tixiansj/tixiansj': { as: merchant },
  'pagesMemberShop/tixiansjle/tixiansjle': { as: merchant, query: { CanSettleIncome: 100 } },
  'pagesMemberShop/tixianmx/tixianmx': { as: merchant },
  'pagesMemberShop/jingpinxuanhuo/jingpinxuanhuo': { as: merchant },

  'pagesCell/index/index': { as: buyer },
  'pagesCell/besell/besell': { as: buyer, query: { mid: admin } },
  'pagesCell/mine/mine': { as: leader },
  'pagesCell/qianshop/qianshop': { as: admin },
  'pagesCell/addcellshop/addcellshop': { as: admin, query: (backend) => ({ id: sellingGoods(backend).Id }) },
  'pagesCell/specialarea/specialarea': { as: admin },
  'pagesCell/besell/list': { as: buyer, query: { type: 1, mid: admin, stime: '09:30', etime: '21:00' } },
  'pagesCell/orderlist/item': { as: buyer, noRetry: 'the order is handed over, and paying loads the funds again', query: (backend) => ({ o: trade(backend), type: TradeSide.bought }) },
  'pagesCell/orderlist/index': { as: buyer },
  'pagesCell/paysucess/index': { as: buyer, offline: true, empty: onlyANotice },
  'pagesCell/mine/paylist': { as: buyer },
  'pagesCell/mine/payset': { as: buyer, query: { type: ReceivingKind.alipay } },
  'pagesCell/join/join': { as: buyer, query: { sid: leader } },
  'pagesCell/index/down': { as: buyer, offline: true },
  'pagesCell/mine/myteam': { as: leader },
  'pagesCell/mine/noteam': { as: leader, query: { id: leader, type: 1 } },
  'pagesCell/mine/mydetail': { as: leader },
  'pagesCell/mine/ranking': { as: leader },
  'pagesCell/orderlist/report': { as: buyer, offline: true, query: (backend) => ({ info: trade(backend) }) },
  'pagesCell/kaohelog/kaohelog': { as: buyer },
  'pagesCell/qianlist/qianlist': { as: buyer, offline: true, empty: placeholder },
  'pagesCell/mycode/mycode': { as: buyer, offline: true },

  'pagesLive/index/index': { as: buyer },
  'pagesLive/cpsmovies/cpsmovies': { as: buyer },

  'pagesKuaidi/index/index': { as: buyer, noRetry: 'asking for a price loads the level again' },
  'pagesKuaidi/find/find': { as: buyer },
  'pagesKuaidi/find/item': { as: buyer, query: (backend) => ({ id: waybill(backend).Id, waybill: waybill(backend).waybill, shopbill: waybill(backend).shopbill }) },
  'pagesKuaidi/find/getaddress': { as: buyer },
  'pagesKuaidi/find/tuidan': { as: buyer, offline: true, query: (backend) => ({ k: json(waybill(backend)) }) },
  'pagesKuaidi/tickets/tickets': { as: buyer, offline: true, empty: placeholder },
  'pagesKuaidi/help/help': { as: buyer },
  'pagesKuaidi/refund/refund': { as: buyer, offline: true, empty: placeholder },

  'pagesWifi/index/index': { as: store, offline: true },
  'pagesWifi/index/addwifi': { as: store, offline: true },
  'pagesWifi/index/list': { as: store },
  'pagesWifi/index/manager': { as: store, offline: true, query: ({ db }) => code(db.wifiCodes) },
  'pagesWifi/index/setwifima': { as: store, offline: true, query: ({ db }) => code(db.wifiCodes) },
  'pagesWifi/carousel/carousel': { as: store, offline: true, query: ({ db }) => code(db.wifiCodes) },
  'pagesWifi/setting/setting': { as: store, offline: true, query: ({ db }) => code(db.wifiCodes) },

  'pagesMovecode/manager/manager': { as: buyer },
  'pagesMovecode/codelist/codelist': { as: buyer },
  'pagesMovecode/getCarNum/getCarNum': { as: buyer, offline: true },
  'pagesMovecode/addCar/addCar': { as: buyer, offline: true },
  'pagesMovecode/index/index': { as: manager, query: { id: 1, shareid: buyer } },
  'pagesMovecode/savePoster/savePoster': { as: buyer, offline: true, query: ({ db }) => code(db.cars) },
  'pagesMovecode/recharge/recharge': { as: buyer },

  'pagesPetcode/manager/manager': { as: buyer },
  'pagesPetcode/codelist/codelist': { as: buyer },
  'pagesPetcode/getCarNum/getCarNum': { as: buyer, offline: true },
  'pagesPetcode/addPet/addPet': { as: buyer, noRetry: 'it loads only the number of pets' },
  'pagesPetcode/index/index': { as: manager, query: { id: 1, shareid: buyer } },
  'pagesPetcode/savePoster/savePoster': { as: buyer, offline: true, query: ({ db }) => code(db.pets) },
  'pagesPetcode/recharge/recharge': { as: buyer },
  'pagesPetcode/reportloss/reportloss': { as: buyer, noRetry: 'choosing a pet loads the pets again' },

  'pagesChat/list/index': { as: manager, offline: true, empty: placeholder },
  'pagesChat/join/join': { as: buyer, query: { type: 2, shareid: manager, data: json({ type: 'joingroup', subType: 'userInfo', data: { _id: 'im123', nickname: '陈店长' } }) } },
  'pagesChat/conversations/index': { as: buyer },
  'pagesChat/chat/index': { as: buyer, query: { user_id: 'im1' } },
  'pagesChat/contacts/index': { as: buyer },
  'pagesChat/groups/index': { as: buyer },
  'pagesChat/newGroup/index': { as: buyer },
  'pagesChat/find/index': { as: buyer, offline: true },

  'pagesNewShop/index/index': { as: buyer },
  'pagesNewShop/mine/index': { as: leader },
  'pagesNewShop/mine/order': { as: manager },
  'pagesNewShop/upgrade/list': { as: leader },
  'pagesNewShop/mine/myteam': { as: leader },
  'pagesNewShop/mine/mydetail': { as: leader },
  'pagesNewShop/mine/noteam': { as: leader, query: { id: leader, type: 1 } },
  'pagesNewShop/upgrade/fugou': { as: leader },
  'pagesNewShop/upgrade/jifen': { as: leader },
  'pagesNewShop/upgrade/fuli': { as: leader },
  'pagesNewShop/upgrade/caigou': { as: leader },
  'pagesNewShop/vipshop/vipshop': { as: buyer, query: { type: 1 } },
  'pagesNewShop/upgrade/jinpin': { as: leader },

  'pagesStore/index/index': { as: buyer, query: { mid: restaurant } },
  'pagesStore/preview/preview': { as: buyer, query: { mid: restaurant, key: 1, arr: json([{ key: 1, value: '堂食' }]), info: json([dish]) } },
  'pagesStore/search/search': { as: buyer },
  'pagesStore/search/searchResult': { as: buyer, query: { searchText: '馄饨' } },

  'pagesMember/address/list': { as: buyer },
  'pagesMember/playvideo/playvideo': { as: buyer, offline: true, query: { id: goods, vid: '/test/clip.webm' } },
  'pagesMember/loadava/loadava': { as: buyer, offline: true, empty: placeholder },
  'pagesMember/adbanner/adbanner': { as: buyer, noRetry: 'it loads only an advertisement' },
  'pagesMember/black/index': { as: buyer, offline: true },
  'pagesMember/member/invite': { as: manager, query: { id: InvitationKind.manager } },
  'pagesMember/address/index': { as: buyer, noRetry: 'the regions are fetched ahead, and again when they are needed' },
  'pagesMember/collection/index': { as: buyer, before: collectedGoods },
  'pagesMember/recharge/index': { as: buyer },
  'pagesMember/recharge/applylog': { as: manager },
  'pagesMember/balance/index': { as: buyer },
  'pagesMember/balance/withdraw': { as: buyer },
  'pagesMember/balance/recharge': { as: buyer, offline: true },
  'pagesMember/balance/fecharge': { as: buyer },
  'pagesMember/sbalance/index': { as: merchant },
  'pagesMember/sbalance/withdraw': { as: merchant, query: { money: 600, price: 100 } },
  'pagesMember/sbalance/recharge': { as: buyer, offline: true },
  'pagesMember/index/index': { as: merchant },
  'pagesMember/member/index': { as: buyer, noRetry: 'it shows the stored user record' },
  'pagesMember/smember/index': { as: merchant },
  'pagesMember/smember/payset': { as: restaurant },
  'pagesMember/smember/recharge': { as: buyer, query: { mid: restaurant } },
  'pagesMember/member/changeNickName': { as: buyer, offline: true, query: { name: json('林小柚') } },
  'pagesMember/member/setPwd': { as: buyer, offline: true },
  'pagesMember/member/setPaypwd': { as: buyer, offline: true },
  'pagesMember/member/setWeiXin': { as: buyer, offline: true },
  'pagesMember/member/certification': { as: buyer },
  'pagesMember/member/payName': { as: buyer, offline: true },
  'pagesMember/member/MyTutor': { as: buyer },
  'pagesMember/joinshop/index': { as: buyer, query: { sid: leader } },
  'pagesMember/index/pubsubscribe': { as: buyer, offline: true },
  'pagesMember/cakanduiyou/cakanduiyou': { as: manager },
  'pagesMember/member/agreement': { as: buyer, query: { id: 2161 } },
  'pagesMember/index/login': { offline: true },
  'pagesMember/gukeguanli/gukeguanli': { as: merchant },
  'pagesMember/storeshop/storeshop': { as: restaurant },
  'pagesMember/addstroeshop/addstroeshop': { as: restaurant, query: { id: dish.Id } },
  'pagesMember/addstroeshop/editGoodsOption': { as: restaurant, offline: true, query: specMatrix },
  'pagesMember/addstroeshop/editGoodsSpec': { as: restaurant, offline: true, query: specValues },
  'pagesMember/addstroeshop/editShopParam': { as: restaurant, offline: true, query: params },
  'pagesMember/addstroeshop/setGoodsOption': { as: restaurant, offline: true, query: specOption },
  'pagesMember/hykcenter/hykcenter': { as: buyer },
  'pagesMember/netshop/netshop': { as: merchant },
  'pagesMember/smember/urecharge': { as: buyer, offline: true, query: transfer },
  'pagesMember/setting/setting': { as: buyer, offline: true },
  'pagesMember/hetongxieyi/hetongxieyi': { as: merchant },
  'pagesMember/index/bindmob': { offline: true, query: { id: 102, uid: 'union-wx-102', oid: 'wx-102', nik: '小满' } },
  'pagesMember/member/fogetpass': { offline: true },
  'pagesMember/member/setMobile': { as: buyer, offline: true },
  'pagesMember/member/setTuijian': { as: buyer, offline: true },
  'pagesMember/member/setMsTuijian': { as: buyer, offline: true },
  'pagesMember/smember/frecharge': { as: buyer, offline: true, query: transfer },
  'pagesMember/smember/yrecharge': { as: buyer, query: transfer },
  'pagesMember/member/bankinfo': { as: buyer, offline: true },
  'pagesMember/mine/myteam': { as: manager, before: buyerSignedIn },
  'pagesMember/mine/myteams': { as: buyer },
  'pagesMember/mine/mydetail': { as: manager },
  'pagesMember/mine/noteam': { as: manager, query: { id: manager, type: 1 } },
  'pagesMember/news/index': { as: buyer, query: { newsid: 1, type: 1 } },
  'pagesMember/news/list': { as: manager, before: collectedArticle },
  'pagesMember/news/news': { as: buyer, offline: true, empty: placeholder },
  'pagesMember/fangkld/fangkld': { as: manager },
  'pagesMember/balance/lsjf': { as: buyer },
  'pagesMember/balance/cybt': { as: buyer },
  'pagesMember/balance/xfbt': { as: buyer },
  'pagesMember/balance/xfj': { as: buyer },
  'pagesMember/mine/bangdin': { as: buyer },
  'pagesMember/addweixin/addweixin': { as: buyer, query: { id: manager } },
  'pagesMember/addwxqun/addwxqun': { as: buyer, query: { id: manager } },
  'pagesMember/addqiyeweixin/addqiyeweixin': { as: buyer, query: { id: manager } },
  'pagesMember/wuliuchaxun/wuliuchaxun': { as: buyer, query: (backend) => ({ sn: order(backend, shipped).OrderSn }) },
  'pagesMember/member/setdingyue': { as: buyer, offline: true },
  'pagesMember/sbalance/jifencharge': { as: buyer },
}
