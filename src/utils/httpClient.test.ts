import { afterEach, expect, test, vi } from 'vitest'
import type { Path } from '@/api'
import { isLost, isRefused, postUrl, recordOf, rowsOf, type Reply } from './httpClient'

vi.hoisted(() => {
  vi.stubGlobal('location', new URL('https://localhost/'))
  vi.stubGlobal('localStorage', { getItem: () => null })
})

afterEach(() => vi.restoreAllMocks())

function judge(reply: Reply | undefined) {
  if (isLost(reply)) return 'lost'
  if (isRefused(reply)) return 'refused'
  return recordOf(reply) ? 'a record' : 'nothing'
}

const defaults = '"Balance":0,"Name":"","Card":null,"Rows":[],"Terms":{"Rate":0,"Steps":[]}'

test.each<[text: string, status: number, judged: string, rows?: unknown]>([
  ['{"Balance":5}', 200, 'a record', []],
  ['{"Balance":0}', 200, 'a record', []],
  ['{"Result":false,"Info":"","Balance":0}', 200, 'a record', []],
  ['{"Result":false,"Info":"ok","Balance":5}', 200, 'a record', []],
  ['{"Result":false,"Info":"ok","Rows":[1]}', 200, 'a record', [1]],
  ['{"Result":true,"Rows":null}', 200, 'nothing', []],
  ['{"Result":false,"Info":""}', 200, 'nothing', []],
  ['0', 200, 'a record', []],
  ['{"Result":false,"Info":"维护中"}', 200, 'refused', null],
  [
    `{"Result":false,"Info":"维护中","Code":3,"ServerTime":"2026-01-01T00:00:00",${defaults}}`,
    200,
    'refused',
    null,
  ],
  ['{"Result":false,"Info":"请先登录"}', 401, 'refused', null],
  ['{"Result":false}', 500, 'refused', null],
  ['{"Message":"An error has occurred."}', 500, 'lost'],
  ['<html>Bad Gateway</html>', 502, 'lost'],
  ['<html>Sign in to this network</html>', 200, 'lost'],
  ['null', 200, 'lost'],
  ['', 200, 'lost'],
  ['{"Message":"No such call"}', 404, 'lost'],
])('%s with status %i counts as %s', async (text, status, judged, rows) => {
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(text, { status }))
  const reply: (Reply & { Rows?: unknown[] }) | undefined = await postUrl('Any/Call' as Path, {} as never)
  expect([judge(reply), rowsOf(reply, ({ Rows }) => Rows)]).toEqual([judged, rows])
})
