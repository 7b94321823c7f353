/*
 * Runs testPages on the group of pages that is called 'shopping'.
 */
import { testPages } from './checks'

testPages('shopping')
