import type { Topic } from '../core/topic'
import { managerLevels } from './managerLevels'
import { scheme } from './scheme'

export const levelsTopics: Topic[] = [managerLevels, scheme]
