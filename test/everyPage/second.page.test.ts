/*
 * Hands index 1 to testQuarter, the second of four zero-based quarters.
 */
import { testQuarter } from './checks'

testQuarter(1)
