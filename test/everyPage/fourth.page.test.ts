/*
 * Hands index 3 to testQuarter, the last of four zero-based quarters.
 */
import { testQuarter } from './checks'

testQuarter(3)
