// One HTTP call. Kept apart from `httpClient`, so that the first calls can start before the app has loaded.
import { readStore } from '@/framework/store'
import { within } from '@/phone/timeLimit'
import { connection } from './connection'

interface Answer {
  status: number
  text: string
}

/** Milliseconds that a call may take. */
const callTimeout = 60_000

/** Milliseconds after which a call can no longer arrive. */
export const longestWay = callTimeout + 10_000

/** What was asked before the app was there, by path and body. */
const ahead = ((globalThis as { ahead?: Map<string, Promise<Answer>> }).ahead ??= new Map())

const post = (path: string, body: string): Promise<Answer> =>
  within(callTimeout, async (signal) => {
    const response = await fetch((connection.IsDebug ? connection.TestURL : connection.BaseURL) + path, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Token: readStore(connection.Token) ?? '' },
      body,
      signal,
    })
    return { status: response.status, text: await response.text() }
  })

export function request(path: string, data: object): Promise<Answer> {
  const body = JSON.stringify(data)
  const early = ahead.get(path + body)
  ahead.delete(path + body)
  return early ?? post(path, body)
}

/** Sends what a page is going to ask: its own call then gets this answer. */
export function requestAhead(path: string, data: object) {
  const body = JSON.stringify(data)
  const call = post(path, body)
  call.catch(() => {}) // the page's call fails with it
  ahead.set(path + body, call)
}

/** Settles when all that was sent ahead is answered. */
export const answersAhead = () => Promise.allSettled(ahead.values())
