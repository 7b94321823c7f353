/*
 * Runs testPages on the group of pages that is called 'services'.
 */
import { testPages } from './checks'

testPages('services')
