/*
 * Gathers the tables and topics of the tasks folder into one list for the backend, with the tables
 * as a topic of their own at its head.
 */
import type { Topic } from '../core/topic'
import { dayTables } from './dayRecords'
import { groupSend } from './groupSend'
import { help, helpTables } from './help'
import { meetings } from './meetings'
import { purchaseRewards } from './purchaseRewards'
import { rewardTables } from './rewardRecords'
import { videoRewards } from './rewards'
import { shopTiers } from './shopTiers'
import { subsidies } from './subsidies'
import { tasks } from './tasks'

const tables = () => ({ ...dayTables(), ...rewardTables(), ...helpTables() })

/**
 * Derives the types from `tables`, so a table added there is known on `Db` too.
 */
declare module '../core/db' {
  interface Db extends ReturnType<typeof tables> {}
}

export const tasksTopics: Topic[] = [
  { tables },
  videoRewards,
  purchaseRewards,
  subsidies,
  tasks,
  meetings,
  shopTiers,
  groupSend,
  help,
]
