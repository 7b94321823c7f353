/*
 * Runs the shared page checks on each visited route under `pagesMember`.
 */
import { testPages } from './checks'

testPages('account')
