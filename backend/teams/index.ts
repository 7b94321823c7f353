/*
 * Joins the team topics into one array, wrapping the bare function startTeams as a topic with only
 * a start.
 */
import type { Topic } from '../core/topic'
import { invitations } from './invitations'
import { centres } from './centres'
import { people } from './people'
import { startTeams } from './startTeams'
import { teamLists } from './teamLists'
import { teammates } from './teammates'

export const teamsTopics: Topic[] = [
  { start: startTeams },
  teamLists,
  centres,
  teammates,
  people,
  invitations,
]
