// All topics of the backend: a new one is a folder and a line here.
import type { Topic } from './core/topic'
import { accountTopics } from './account'
import { articlesTopics } from './articles'
import { cashierTopics } from './cashier'
import { chatTopics } from './chat'
import { checkoutTopics } from './checkout'
import { codesTopics } from './codes'
import { farmTopics } from './farm'
import { goodsTopics } from './goods'
import { homeTopics } from './home'
import { hostTopics } from './host'
import { levelsTopics } from './levels'
import { merchantTopics } from './merchant'
import { ordersTopics } from './orders'
import { parcelsTopics } from './parcels'
import { sellingTopics } from './selling'
import { storesTopics } from './stores'
import { tasksTopics } from './tasks'
import { teamsTopics } from './teams'
import { walletTopics } from './wallet'

/** Their start data is made in this order. */
export const topics: Topic[] = [
  ...accountTopics,
  ...goodsTopics,
  ...ordersTopics,
  ...storesTopics,
  ...cashierTopics,
  ...homeTopics,
  ...levelsTopics,
  ...merchantTopics,
  ...checkoutTopics,
  ...walletTopics,
  ...tasksTopics,
  ...teamsTopics,
  ...sellingTopics,
  ...articlesTopics,
  ...codesTopics,
  ...parcelsTopics,
  ...farmTopics,
  ...chatTopics,
  ...hostTopics,
]
