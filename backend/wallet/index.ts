import type { Topic } from '../core/topic'
import { ledgerLists } from './ledgerLists'
import { topUps } from './topUps'
import { wallet } from './wallet'

export const walletTopics: Topic[] = [ledgerLists, topUps, wallet]
