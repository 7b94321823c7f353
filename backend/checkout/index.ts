/*
 * Gathers the cart, checkout, sold goods and payment topics into one list.
 */
import type { Topic } from '../core/topic'
import { cart } from './cart'
import { checkout } from './checkout'
import { payments } from './payments'
import { soldGoods } from './soldGoods'

export const checkoutTopics: Topic[] = [cart, checkout, soldGoods, payments]
