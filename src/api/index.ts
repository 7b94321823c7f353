// The contract with the platform: for each path, what the endpoint `takes` and what it `answers` on success.
import type { AccountEndpoints } from './account'
import type { ArticlesEndpoints } from './articles'
import type { BackstageEndpoints } from './backstage'
import type { CashierEndpoints } from './cashier'
import type { ChatEndpoints } from './chat'
import type { CheckoutEndpoints } from './checkout'
import type { GoodsEndpoints } from './goods'
import type { GoodsListEndpoints } from './goodsLists'
import type { HomeEndpoints } from './home'
import type { LevelsEndpoints } from './levels'
import type { MerchantEndpoints } from './merchant'
import type { OrdersEndpoints } from './orders'
import type { SellingEndpoints } from './selling'
import type { StorefrontEndpoints } from './storefront'
import type { StoresEndpoints } from './stores'
import type { TasksEndpoints } from './tasks'
import type { TeamsEndpoints } from './teams'
import type { WalletEndpoints } from './wallet'

/** A new topic is a file and a line here. */
export interface Endpoints
  extends
    AccountEndpoints,
    ArticlesEndpoints,
    BackstageEndpoints,
    CashierEndpoints,
    ChatEndpoints,
    CheckoutEndpoints,
    GoodsEndpoints,
    GoodsListEndpoints,
    HomeEndpoints,
    LevelsEndpoints,
    MerchantEndpoints,
    OrdersEndpoints,
    SellingEndpoints,
    StorefrontEndpoints,
    StoresEndpoints,
    TasksEndpoints,
    TeamsEndpoints,
    WalletEndpoints {}

export type Path = keyof Endpoints
export type Takes<P extends Path> = Endpoints[P]['takes']
export type Answers<P extends Path> = Endpoints[P]['answers']
