/*
 * Gathers the article endpoints, the starting articles and visits, and both record tables into one
 * list of topics, and widens the shared Db type by the tables of the first topic.
 */
import type { Topic } from '../core/topic'
import { articleTables } from './articleRecords'
import { content } from './content'
import { feeds } from './feeds'
import { radar } from './radar'
import { reading } from './reading'
import { startArticles } from './startArticles'
import { visitTables } from './visitRecords'
import { visits } from './visits'

const tables = () => ({ ...articleTables(), ...visitTables() })

declare module '../core/db' {
  interface Db extends ReturnType<typeof tables> {}
}

export const articlesTopics: Topic[] = [
  { tables },
  content,
  feeds,
  reading,
  { start: startArticles },
  visits,
  radar,
]
