// All topics of the backend: a new one is a file and a line here.
import { account } from './account'
import { addressBook } from './addressBook'
import { backstage } from './backstage'
import { cart } from './cart'
import { chat } from './chat'
import { checkout } from './checkout'
import { content } from './content'
import { favourites } from './favourites'
import { goods } from './goods'
import { payments } from './payments'
import { people } from './people'
import { programs } from './programs'
import { signIn } from './signIn'
import { soldGoods } from './soldGoods'
import { startAccounts } from './startAccounts'
import { startGoods } from './startGoods'
import type { Topic } from './topic'
import { wallet } from './wallet'

/** Their start data is made in this order. */
export const topics: Topic[] = [
  { start: startAccounts },
  { start: startGoods },
  signIn,
  account,
  addressBook,
  favourites,
  goods,
  cart,
  checkout,
  soldGoods,
  people,
  content,
  wallet,
  payments,
  programs,
  chat,
  backstage,
]
