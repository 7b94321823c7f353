import type { Topic } from '../core/topic'
import { tradeActions } from './tradeActions'

export const sellingTopics: Topic[] = [tradeActions]
