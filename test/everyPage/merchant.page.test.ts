/*
 * Runs testPages on the group of pages that is called 'merchant'.
 */
import { testPages } from './checks'

testPages('merchant')
