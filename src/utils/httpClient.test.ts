/*
 * Checks how a server's text and status become an answer, a refusal or a lost call. Each case
 * passes through `ask`, which puts a canned response in place of `fetch` and sends it through the
 * real `postUrl`; `judge` then reduces the outcome to one word. The clock correction lives in the
 * module and carries over from one call to the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Path } from '@/api'
import { isLost, postUrl, rowsOf, serverNow, type Reply, type Settled } from './httpClient'

// Hoisted above the imports: the settings read `location.origin` as soon as their module loads.
vi.hoisted(() => {
  vi.stubGlobal('location', new URL('https://localhost/'))
  vi.stubGlobal('localStorage', { getItem: () => null })
})

beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue())
afterEach(() => vi.restoreAllMocks())

type Listed = Settled<Reply & { Rows?: unknown[] }>

async function ask(path: Path, text: string, status = 200, tested = false) {
  // A response's body can be read only once, so every call gets a new one.
  vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(text, { status }))
  return (await postUrl(path, {} as never, { tested })) as Listed
}

function judge(reply: Listed) {
  if (isLost(reply)) return 'lost'
  return reply?.failure ?? 'answered'
}

/**
 * Zeros, empty texts, nulls and empty lists, nested ones too, count as blank. So `refusal` with
 * its `Info` is a no even where the fields decide.
 */
const defaults =
  '"ServerTime":"0001-01-01T00:00:00","Balance":0,"Name":"","Card":null,"Rows":[],"Notes":"[]","Terms":{"Rate":0,"Steps":[]}'
const refusal = `{"Result":false,"Info":"维护中","Code":3,${defaults}}`

/** One endpoint of each kind: judged by its `Result`, by its fields, by its `Info`, and as the caller says. */
const byResult = 'UserInfo/GetMyIncomeInfo'
const byFields = 'UserInfo/GetRechargeDetailsInfo'
const byInfo = 'Public/UserInfo/IsMobileExistence'
const byCaller = 'UserInfo/GetZzUserInfo'

// A bare `0` arrives as `{ value: 0 }`: without a true `Result` it is refused by result, but with
// no `Info` it passes by fields.
test.each<[text: string, result: string, fields: string, info: string]>([
  ['{"Result":true}', 'answered', 'answered', 'answered'],
  ['{"Result":true,"Info":"ok","Balance":0}', 'answered', 'answered', 'answered'],
  ['{"Balance":5}', 'refused', 'answered', 'answered'],
  ['{"Result":false,"Info":"ok","Balance":5}', 'refused', 'answered', 'answered'],
  ['{"Result":false,"Info":""}', 'refused', 'answered', 'answered'],
  ['{"Info":"2"}', 'refused', 'refused', 'answered'],
  [refusal, 'refused', 'refused', 'answered'],
  ['0', 'refused', 'answered', 'answered'],
])('%s', async (text, result, fields, info) => {
  // The last call repeats the one before with `tested`, which makes the same endpoint insist on a
  // true `Result`.
  expect([
    judge(await ask(byResult, text)),
    judge(await ask(byFields, text)),
    judge(await ask(byInfo, text)),
    judge(await ask(byCaller, text)),
    judge(await ask(byCaller, text, 200, true)),
  ]).toEqual([result, fields, info, fields, result])
})

// From 400 on, only a true `Result` still makes an answer, and a false one makes a refusal;
// anything else is lost.
test.each<[text: string, status: number, judged: string]>([
  ['{"Result":false,"Info":"请先登录"}', 401, 'refused'],
  ['{"Result":false}', 500, 'refused'],
  ['{"Result":true}', 500, 'answered'],
  ['{"Message":"An error has occurred."}', 500, 'lost'],
  ['<html>Bad Gateway</html>', 502, 'lost'],
  ['<html>Sign in to this network</html>', 200, 'lost'],
  ['null', 200, 'lost'],
  ['', 200, 'lost'],
  ['{"Message":"No such call"}', 404, 'lost'],
])('%s with status %i', async (text, status, judged) => {
  expect(judge(await ask(byResult, text, status))).toBe(judged)
})

test('a refusal keeps its reason and its code alone, and sets no clock', async () => {
  await ask(byResult, '{"Result":true,"ServerTime":"2031-06-01T00:00:00"}')
  expect(await ask(byResult, refusal)).toEqual({ failure: 'refused', Result: false, Info: '维护中', Code: 3 })
  expect(new Date(serverNow()).getFullYear()).toBe(2031)
})

test.each([
  ['{"Rows":[1]}', [1]],
  ['{"Rows":[]}', []],
  ['{"Rows":null}', null],
  ['{"Result":false}', null],
  [refusal, null],
  ['', undefined],
])('only a list that came tells its rows: %s', async (text, rows) => {
  // `null` means that the server told no rows, `undefined` that its answer never came.
  expect(rowsOf(await ask(byFields, text), (reply) => reply?.Rows)).toEqual(rows)
})
