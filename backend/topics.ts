// All topics of the backend: a new one is a file and a line here.
import { account } from './account'
import { addressBook } from './addressBook'
import { backstage } from './backstage'
import { cart } from './cart'
import { chat } from './chat'
import { checkout } from './checkout'
import { content } from './content'
import { customers } from './customers'
import { favourites } from './favourites'
import { goods } from './goods'
import { goodsEditing } from './goodsEditing'
import { home } from './home'
import { liveGoods } from './liveGoods'
import { orderChanges } from './orderChanges'
import { orders } from './orders'
import { orderStaff } from './orderStaff'
import { partners } from './partners'
import { payments } from './payments'
import { people } from './people'
import { programs } from './programs'
import { videoRewards } from './rewards'
import { scheme } from './scheme'
import { signIn } from './signIn'
import { soldGoods } from './soldGoods'
import { startAccounts } from './startAccounts'
import { startGoods } from './startGoods'
import { startOrders } from './startOrders'
import { startStores } from './startStores'
import { stores } from './stores'
import type { Topic } from './topic'
import { visits } from './visits'
import { wallet } from './wallet'
import { wholesale } from './wholesale'

/** Their start data is made in this order. */
export const topics: Topic[] = [
  { start: startAccounts },
  { start: startGoods },
  { start: startOrders },
  { start: startStores },
  signIn,
  account,
  addressBook,
  favourites,
  home,
  partners,
  goods,
  scheme,
  wholesale,
  goodsEditing,
  visits,
  customers,
  liveGoods,
  stores,
  cart,
  checkout,
  soldGoods,
  orders,
  orderChanges,
  orderStaff,
  videoRewards,
  people,
  content,
  wallet,
  payments,
  programs,
  chat,
  backstage,
]
