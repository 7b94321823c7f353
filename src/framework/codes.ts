// The query keys that carry a code of the platform, each with its type, and the reader of such a key.
import type { HelpKind } from '@/api/assistant'
import type { ArticleKind, ContentKind, NoticeCategory, RadarList } from '@/api/articles'
import type { AddressKind, ParcelSide } from '@/api/addressBook'
import type { CashierEntry, ShopCodes } from '@/api/cashier'
import type { PayKind, PayPageMethod } from '@/api/checkout'
import type { EggTab, FarmGoodsType } from '@/api/farm'
import type { FavouriteList } from '@/api/favourites'
import type { BuyMode } from '@/api/goods'
import type { ListKind, SearchTab } from '@/api/goodsLists'
import type { CardOf, InvitationKind, OwnCode } from '@/api/invitations'
import type { UpgradeFace } from '@/api/levels'
import type { CentreBefore } from '@/api/memberCentres'
import type { CustomerList, MerchantType } from '@/api/merchant'
import type { ShopOrderTab } from '@/api/merchantOrders'
import type { CompanyKind, EntryFee } from '@/api/onboarding'
import type { OrderTab } from '@/api/orders'
import type { HelpTopic, ParcelTab } from '@/api/parcels'
import type { ReceivingKind } from '@/api/receivingAccounts'
import type { PendingTask } from '@/api/pendingTask'
import type { BrandList, ManagerList, Ranking, SellingList } from '@/api/teamLists'
import type { BoughtTab, SoldTab, TradeSide } from '@/api/trades'
import type { LedgerKind } from '@/api/wallet'
import type { WifiListKind } from '@/api/wifi'
import type { Applicant } from '@/api/withdrawals'

/** A key that switches something on where it is given. */
type Yes = 1

/**
 * What the app's own pages may write under a key. A key that isn't here takes any text or number.
 * Only types: nothing of this table is in the app.
 */
export interface Codes {
  'pages/cps/index': { isad: PendingTask }

  'pagesCart/faq/index': { type: HelpKind }
  'pagesCart/order/create': { ism: BuyMode }
  'pagesCart/search/index': { type: SearchTab; ism: BuyMode; shucai: Yes }
  'pagesCart/search/searchResult': { type: SearchTab; ism: BuyMode; shucai: Yes; open: Yes }

  'pagesNewDetail/index/index': { type: ArticleKind; im: Yes; isad: PendingTask }
  'pagesNewDetail/circle/track': { id: RadarList }

  'pagesCommission/fulizhuanqu/fulizhuanqu': { isad: PendingTask }
  'pagesCommission/userindex/index': { mtype: MerchantType }
  'pagesCommission/pay/index': { type: PayKind; paytype: PayPageMethod }

  'pagesOrder/index/index': { state: OrderTab; isad: Yes; unsure: Yes }
  'pagesOrder/sindex/index': { state: ShopOrderTab; isad: Yes }
  'pagesOrder/index/item': { team: Yes }
  'pagesOrder/goods/goods': { ism: BuyMode }
  'pagesOrder/shopgoods/index': { type: ListKind; ism: BuyMode }
  'pagesOrder/gukechaxun/gukechaxun': { type: CustomerList }

  'pagesChi/orderlist/orderlist': { type: EggTab }
  'pagesChi/renyanglist/renyanglist': { type: FarmGoodsType }

  'pagesMemberShop/index/index': { im: Yes }
  'pagesMemberShop/join/index': { tshop: EntryFee; Comproperty: CompanyKind }
  'pagesMemberShop/register/register': { id: CompanyKind }
  'pagesMemberShop/register/businesslicense': { Comproperty: CompanyKind }
  'pagesMemberShop/register/nobusinesslicense': { Comproperty: CompanyKind }
  'pagesMemberShop/register/accountinformation': { Comproperty: CompanyKind }
  'pagesMemberShop/paycode/payqrcode': { mtype: ShopCodes }
  'pagesMemberShop/paycode/payment': { ptype: CashierEntry }
  'pagesMemberShop/wechat/wechat': { type: ContentKind }
  'pagesMemberShop/wechat/nowechat': { type: ContentKind }

  'pagesCell/orderlist/item': { type: TradeSide; t: Yes }
  'pagesCell/orderlist/index': { bsid: TradeSide; state: BoughtTab | SoldTab; isad: Yes }
  'pagesCell/mycode/mycode': { type: OwnCode }
  'pagesCell/mine/payset': { type: ReceivingKind }
  'pagesCell/mine/noteam': { type: SellingList }
  'pagesCell/mine/ranking': { type: Ranking }

  'pagesLive/cpsmovies/cpsmovies': { isad: PendingTask }

  'pagesKuaidi/index/index': { type: ParcelTab }
  'pagesKuaidi/help/help': { type: HelpTopic }

  'pagesWifi/index/list': { type: WifiListKind }

  'pagesChat/join/join': { type: CardOf }
  'pagesChat/contacts/index': { im: Yes }
  'pagesChat/groups/index': { im: Yes }

  'pagesNewShop/mine/order': { state: OrderTab; isad: Yes }
  'pagesNewShop/mine/noteam': { type: BrandList; im: Yes }
  'pagesNewShop/upgrade/fugou': { ism: BuyMode }
  'pagesNewShop/upgrade/jifen': { ism: BuyMode }
  'pagesNewShop/vipshop/vipshop': { type: UpgradeFace }

  'pagesMember/index/index': { type: CentreBefore }
  'pagesMember/address/list': { add: Yes; type: AddressKind; sj: ParcelSide }
  'pagesMember/address/index': { new: Yes; type: AddressKind; sj: ParcelSide }
  'pagesMember/member/invite': { id: InvitationKind }
  'pagesMember/member/payName': { n: 'ali' | 'bank' }
  'pagesMember/member/setMsTuijian': { home: Yes }
  'pagesMember/collection/index': { type: FavouriteList }
  'pagesMember/recharge/index': { type: LedgerKind }
  'pagesMember/recharge/applylog': { type: Applicant }
  'pagesMember/hetongxieyi/hetongxieyi': { id: NoticeCategory }
  'pagesMember/mine/noteam': { type: ManagerList; im: Yes }
  'pagesMember/news/index': { type: ContentKind }
}

/**
 * Names a property that exists for the type checker alone. `declare` puts nothing into the running
 * app, so no string ever has this property, and an expression that used `code` as a value would
 * fail with a ReferenceError. As a unique symbol it can't collide with a real member of a string.
 * It isn't exported, so other files can't write the property by name: they get a `CodeText` from
 * something typed to give one, or by a cast. Such a cast checks nothing; the text must still go
 * through `knownCode` before it is used as a code.
 */
declare const code: unique symbol
/** A code as a page gets it: the text of an address, in which anybody can write anything. */
export type CodeText<Code> = string & { readonly [code]: Code }
/**
 * What `knownCode` accepts. The mark is optional here and required in `CodeText`, which lets two
 * kinds of text in: a plain string, as the tests pass it, and a `CodeText` whose codes all belong
 * to the table. A text marked for 0 or 2 fits a table with the values 0, 2 and 5, but one marked
 * for 0 or 7 is a type error, because 7 could never be found. With a required mark every plain
 * string would need a cast; without any mark a key could be read with the table of another key
 * unnoticed.
 */
type TextOf<Code> = string & { readonly [code]?: Code }

/** The one of `codes` that a query's text stands for; `otherwise` when it is missing or unknown. */
export function knownCode<Code extends string | number, Otherwise extends Code | undefined = undefined>(
  codes: Record<string, Code>,
  text: TextOf<NoInfer<Code>> | undefined,
  otherwise?: Otherwise,
): Code | Otherwise {
  // Each value is turned into text and compared whole; the query's text is never converted to a
  // number. With the values 0 and 2, '2' gives the number 2, while '02' and '' match nothing,
  // though `Number` would make 2 and 0 of them. The text is not used as a property name either, so
  // '__proto__' is just another unknown text. `??` keeps a found 0, which `||` would replace by
  // `otherwise`. A missing text equals no `String(known)` and ends there too. The cast is needed
  // because the optional parameter may be undefined; left out, `Otherwise` is undefined as well.
  // `NoInfer` makes the table alone decide `Code`.
  return Object.values(codes).find((known) => String(known) === text) ?? (otherwise as Otherwise)
}
