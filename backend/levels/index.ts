/*
 * Joins the level topics into one list, so that they can be added together.
 */
import type { Topic } from '../core/topic'
import { managerLevels } from './managerLevels'
import { scheme } from './scheme'
import { standing } from './standing'
import { zoneHomes } from './zoneHomes'

export const levelsTopics: Topic[] = [managerLevels, scheme, standing, zoneHomes]
