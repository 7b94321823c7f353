// The contract with the platform: for each path, what the endpoint `takes` and what it `answers` on success.
import type { AccountEndpoints } from './account'
import type { AddressEndpoints } from './addressBook'
import type { ArticlesEndpoints } from './articles'
import type { AssistantEndpoints } from './assistant'
import type { BackstageEndpoints } from './backstage'
import type { CashierEndpoints } from './cashier'
import type { CateringEndpoints } from './catering'
import type { ChatEndpoints } from './chat'
import type { CheckoutEndpoints } from './checkout'
import type { CodesEndpoints } from './codes'
import type { FarmEndpoints } from './farm'
import type { FavouriteEndpoints } from './favourites'
import type { GoodsEndpoints } from './goods'
import type { GoodsEditingEndpoints } from './goodsEditing'
import type { GoodsListEndpoints } from './goodsLists'
import type { HomeEndpoints } from './home'
import type { IncomeEndpoints } from './income'
import type { InvitationEndpoints } from './invitations'
import type { LevelsEndpoints } from './levels'
import type { LiveGoodsEndpoints } from './liveGoods'
import type { MemberCentreEndpoints } from './memberCentres'
import type { MerchantEndpoints } from './merchant'
import type { MerchantCentreEndpoints } from './merchantCentre'
import type { MerchantOrderEndpoints } from './merchantOrders'
import type { OnboardingEndpoints } from './onboarding'
import type { OrdersEndpoints } from './orders'
import type { ParcelsEndpoints } from './parcels'
import type { ReceivingAccountEndpoints } from './receivingAccounts'
import type { RefundEndpoints } from './refunds'
import type { ReleaseEndpoints } from './releases'
import type { Outcome } from './reply'
import type { SellingEndpoints } from './selling'
import type { SellingZoneEndpoints } from './sellingZones'
import type { StorefrontEndpoints } from './storefront'
import type { StoreGoodsEndpoints } from './storeGoods'
import type { StorePageEndpoints } from './storePage'
import type { StoresEndpoints } from './stores'
import type { TasksEndpoints } from './tasks'
import type { TeamListEndpoints } from './teamLists'
import type { TeamOrderEndpoints } from './teamOrders'
import type { TeamsEndpoints } from './teams'
import type { TradeEndpoints } from './trades'
import type { WalletEndpoints } from './wallet'
import type { WifiEndpoints } from './wifi'
import type { WithdrawalEndpoints } from './withdrawals'

/** A new topic is a file and a line here. */
export interface Endpoints
  extends
    AccountEndpoints,
    AddressEndpoints,
    ArticlesEndpoints,
    AssistantEndpoints,
    BackstageEndpoints,
    CashierEndpoints,
    CateringEndpoints,
    ChatEndpoints,
    CheckoutEndpoints,
    CodesEndpoints,
    FarmEndpoints,
    FavouriteEndpoints,
    GoodsEditingEndpoints,
    GoodsEndpoints,
    GoodsListEndpoints,
    HomeEndpoints,
    IncomeEndpoints,
    InvitationEndpoints,
    LevelsEndpoints,
    LiveGoodsEndpoints,
    MemberCentreEndpoints,
    MerchantCentreEndpoints,
    MerchantEndpoints,
    MerchantOrderEndpoints,
    OnboardingEndpoints,
    OrdersEndpoints,
    ParcelsEndpoints,
    ReceivingAccountEndpoints,
    RefundEndpoints,
    ReleaseEndpoints,
    SellingEndpoints,
    SellingZoneEndpoints,
    StorefrontEndpoints,
    StoreGoodsEndpoints,
    StorePageEndpoints,
    StoresEndpoints,
    TasksEndpoints,
    TeamListEndpoints,
    TeamOrderEndpoints,
    TeamsEndpoints,
    TradeEndpoints,
    WifiEndpoints,
    WithdrawalEndpoints,
    WalletEndpoints {}

/**
 * The union of the string keys of every interface that `Endpoints` extends, so a path that no
 * topic declares is refused at compile time. The paths are matched literally, with case and the
 * `Public/` prefix: 'UserInfo/GetInvite' is not 'Public/UserInfo/GetInvite'. Two topics may not
 * declare the same path with different types, since an interface cannot extend both. An index
 * signature in a topic would widen this union and end the check on spelling.
 */
export type Path = keyof Endpoints
/**
 * Looks up the request by its path: `Takes<'UserInfo/DakaUpgradeCommission'>` is `{ UserId: number
 * }`. Each entry of each topic needs a `takes`, or this line stops compiling. For a union of paths
 * it gives the union of their requests, so a generic caller keeps `P` as a single type parameter
 * to tie the request to its path.
 */
export type Takes<P extends Path> = Endpoints[P]['takes']
/**
 * The reply for the same `P`, which the two mapped types below sort one path at a time.
 * 'UserInfo/CheckUpgradeCommission' answers a plain `Outcome`, so it falls under `Tested`.
 * 'StoreInfo/GetRegisterBingdin' answers `unknown`, which does not extend `Outcome` but which
 * `unknown` extends, so it falls under `Unread`. An entry typed `any` would count as both.
 */
export type Answers<P extends Path> = Endpoints[P]['answers']

/** The endpoints that tell by `Result` whether they succeeded; `untested` lists all others. */
export type Tested = { [P in Path]: Answers<P> extends Outcome ? P : never }[Path]

/** Those whose reply no page reads: their `answers` are `unknown`. */
export type Unread = { [P in Path]: unknown extends Answers<P> ? P : never }[Path]
