/*
 * Drives `useLoad` with requests that the test settles itself, so that replies can be late, lost
 * or refused, and compares the state, data and problem it reports. Later tests also watch the
 * toast over old data, and a real page that loads again on a tap.
 */
import { expect, test } from 'vitest'
import { networkLost, notLoaded, type NoAnswer, type Reply, type Settled } from '@/utils/httpClient'
import { openApp, sees, server, tap, until } from '~test/app'
import { overlay, showSuccess } from '@/framework/toast'
import { useLoad } from './load'

type Answer = Settled<Reply & { Balance?: number | null }>

const refusal = (Info: string): NoAnswer => ({ failure: 'refused', Result: false, Info })

/** A load whose requests the test answers, in any order. */
function start() {
  // `useLoad` asks at once, so answer[0] settles that first load and answer[1] the first reload.
  const answer: ((reply: Answer) => void)[] = []
  const request = () => new Promise<Answer>((resolve) => answer.push(resolve))
  return { answer, load: useLoad(request, (reply) => reply.Balance) }
}

// A balance of 0 is data; null or a missing field is none, which counts as empty because `start`
// passes no `needs`.
test.each<[Answer, object]>([
  [{ Balance: 0 }, { state: 'ready', data: 0 }],
  [{ Balance: null }, { state: 'empty', data: undefined }],
  [{ Result: true }, { state: 'empty', data: undefined }],
  [refusal(''), { state: 'empty', data: undefined }],
  [refusal('维护中'), { state: 'failed', problem: '维护中' }],
  [undefined, { state: 'failed', problem: networkLost }],
])('the reply %j gives %j', async (reply, expected) => {
  const { answer, load } = start()
  answer[0]!(reply)
  await until(() => expect(load).toMatchObject(expected))
})

// Without `pick`, `needs` falls back to `notLoaded`, so a bare no can't count as empty.
test('a page that needs the whole answer takes one without fields, and has failed to load with a bare no', async () => {
  const answered = useLoad(async (): Promise<Answer> => ({ Result: true }))
  const refused = useLoad(async (): Promise<Answer> => refusal(''))
  await until(() => expect(answered).toMatchObject({ state: 'ready' }))
  await until(() => expect(refused).toMatchObject({ state: 'failed', problem: notLoaded }))
})

test('a late reply is dropped, and data outlasts a reload that fails', async () => {
  // The note about stale data shows only while the page that was on top at the start still is.
  await openApp('pagesMember/setting/setting', { as: 101 })
  const { answer, load } = start()
  const second = load.reload()
  answer[1]!({ Balance: 2 })
  await second
  answer[0]!({ Balance: 1 })
  // The timer fires after the pending promise callbacks, so the late reply has had its chance to
  // overwrite the 2.
  await new Promise((resolve) => setTimeout(resolve))
  const third = load.reload()
  expect(load).toMatchObject({ state: 'loading', data: 2 })
  answer[2]!(undefined)
  await third
  expect(load).toMatchObject({ state: 'failed', data: 2 })
  await sees(networkLost)

  // A bare "no" has nothing to say.
  Object.assign(overlay, { toast: undefined })
  const silent = load.reload()
  answer[3]!(refusal(''))
  await silent
  expect([load.data, overlay.toast]).toEqual([2, undefined])

  // This toast is already up when the reload fails, so the stale note must give way to it.
  showSuccess('下单成功')
  const fourth = load.reload()
  answer[4]!(undefined)
  await fourth
  expect(overlay.toast?.text).toBe('下单成功')
})

test('a page that failed to load says why, and loads on a tap', async () => {
  await openApp('pagesMember/hetongxieyi/hetongxieyi', { as: 101 })
  await until(() => expect(document.querySelector('.van-cell')).toBeTruthy())
  server.fails('Public/ArticleInfo/GetXieyiArticleInfo')
  await tap(document.querySelector('.van-cell')!.textContent.trim())
  await sees(networkLost)
  await tap('重新加载')
  await until(() => expect(document.querySelector('.article')?.textContent).toBeTruthy())
})
