/*
 * Hands index 0 to testQuarter, the first of four zero-based quarters.
 */
import { testQuarter } from './checks'

testQuarter(0)
