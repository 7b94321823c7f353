import { expect, test } from 'vitest'
import { networkLost, notLoaded, type Reply } from '@/utils/httpClient'
import { openApp, sees, server, tap, until } from '~test/app'
import { overlay, showSuccess } from '@/framework/toast'
import { useLoad } from './load'

type Answer = (Reply & { Balance?: number | null }) | undefined

/** A load whose requests the test answers, in any order. */
function start() {
  const answer: ((reply: Answer) => void)[] = []
  const request = () => new Promise<Answer>((resolve) => answer.push(resolve))
  return { answer, load: useLoad(request, (reply) => reply.Balance) }
}

test.each<[Answer, object]>([
  [{ Balance: 0 }, { state: 'ready', data: 0 }],
  [{ Balance: null }, { state: 'empty', data: undefined }],
  [{ Result: false }, { state: 'empty', data: undefined }],
  [
    { Result: false, Info: '维护中' },
    { state: 'failed', problem: '维护中' },
  ],
  [undefined, { state: 'failed', problem: networkLost }],
])('the reply %j gives %j', async (reply, expected) => {
  const { answer, load } = start()
  answer[0]!(reply)
  await until(() => expect(load).toMatchObject(expected))
})

test.each([{ Result: false }, { Result: true }])(
  'a page that needs the whole answer has failed to load with %j',
  async (reply) => {
    const load = useLoad(async (): Promise<Answer> => reply)
    await until(() => expect(load).toMatchObject({ state: 'failed', problem: notLoaded }))
  },
)

test('a late reply is dropped, and data outlasts a reload that fails', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  const { answer, load } = start()
  const second = load.reload()
  answer[1]!({ Balance: 2 })
  await second
  answer[0]!({ Balance: 1 })
  await new Promise((resolve) => setTimeout(resolve))
  const third = load.reload()
  expect(load).toMatchObject({ state: 'loading', data: 2 })
  answer[2]!(undefined)
  await third
  expect(load).toMatchObject({ state: 'failed', data: 2 })
  await sees(networkLost)

  showSuccess('下单成功')
  const fourth = load.reload()
  answer[3]!(undefined)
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
