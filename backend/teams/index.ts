import type { Topic } from '../core/topic'
import { people } from './people'

export const teamsTopics: Topic[] = [people]
