/*
 * Hands index 2 to testQuarter, the third of four zero-based quarters.
 */
import { testQuarter } from './checks'

testQuarter(2)
