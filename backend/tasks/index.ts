import type { Topic } from '../core/topic'
import { dayTables } from './dayRecords'
import { rewardTables } from './rewardRecords'
import { videoRewards } from './rewards'

const tables = () => ({ ...dayTables(), ...rewardTables() })

declare module '../core/db' {
  interface Db extends ReturnType<typeof tables> {}
}

export const tasksTopics: Topic[] = [{ tables }, videoRewards]
