// The contract with the platform: for each path, what the endpoint `takes` and what it `answers` on success.
import type { AccountEndpoints } from './account'
import type { ArticlesEndpoints } from './articles'
import type { AssistantEndpoints } from './assistant'
import type { BackstageEndpoints } from './backstage'
import type { CashierEndpoints } from './cashier'
import type { CateringEndpoints } from './catering'
import type { ChatEndpoints } from './chat'
import type { CheckoutEndpoints } from './checkout'
import type { CodesEndpoints } from './codes'
import type { FarmEndpoints } from './farm'
import type { GoodsEndpoints } from './goods'
import type { GoodsEditingEndpoints } from './goodsEditing'
import type { GoodsListEndpoints } from './goodsLists'
import type { HomeEndpoints } from './home'
import type { IncomeEndpoints } from './income'
import type { InvitationEndpoints } from './invitations'
import type { LevelsEndpoints } from './levels'
import type { MemberCentreEndpoints } from './memberCentres'
import type { MerchantEndpoints } from './merchant'
import type { MerchantCentreEndpoints } from './merchantCentre'
import type { OnboardingEndpoints } from './onboarding'
import type { OrdersEndpoints } from './orders'
import type { ReceivingAccountEndpoints } from './receivingAccounts'
import type { ParcelsEndpoints } from './parcels'
import type { SellingEndpoints } from './selling'
import type { SellingZoneEndpoints } from './sellingZones'
import type { StorefrontEndpoints } from './storefront'
import type { StoreGoodsEndpoints } from './storeGoods'
import type { StorePageEndpoints } from './storePage'
import type { StoresEndpoints } from './stores'
import type { TasksEndpoints } from './tasks'
import type { TeamListEndpoints } from './teamLists'
import type { TeamsEndpoints } from './teams'
import type { TradeEndpoints } from './trades'
import type { WalletEndpoints } from './wallet'
import type { WifiEndpoints } from './wifi'
import type { WithdrawalEndpoints } from './withdrawals'

/** A new topic is a file and a line here. */
export interface Endpoints
  extends
    AccountEndpoints,
    ArticlesEndpoints,
    AssistantEndpoints,
    BackstageEndpoints,
    CashierEndpoints,
    CateringEndpoints,
    ChatEndpoints,
    CheckoutEndpoints,
    CodesEndpoints,
    FarmEndpoints,
    GoodsEditingEndpoints,
    GoodsEndpoints,
    GoodsListEndpoints,
    HomeEndpoints,
    IncomeEndpoints,
    InvitationEndpoints,
    LevelsEndpoints,
    MemberCentreEndpoints,
    MerchantEndpoints,
    MerchantCentreEndpoints,
    OnboardingEndpoints,
    OrdersEndpoints,
    ReceivingAccountEndpoints,
    ParcelsEndpoints,
    SellingEndpoints,
    SellingZoneEndpoints,
    StorefrontEndpoints,
    StoreGoodsEndpoints,
    StorePageEndpoints,
    StoresEndpoints,
    TasksEndpoints,
    TeamListEndpoints,
    TeamsEndpoints,
    TradeEndpoints,
    WifiEndpoints,
    WithdrawalEndpoints,
    WalletEndpoints {}

export type Path = keyof Endpoints
export type Takes<P extends Path> = Endpoints[P]['takes']
export type Answers<P extends Path> = Endpoints[P]['answers']
