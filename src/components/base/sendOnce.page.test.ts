/*
 * Plays through a transfer or a new record whose answer is lost, is a refusal, or vanishes with a
 * reload. The transfer tests drive the page in the test app and compare its texts with the
 * requests sent and the balance on the test server. The later ones call `useSendOnce` directly
 * with their own `records` and `post`, which sets exactly what the records show before and after
 * the sending.
 */
import { afterEach, expect, test, vi } from 'vitest'
import {
  enterPayPassword,
  gone,
  openApp,
  reloadApp,
  restartApp,
  sees,
  sent,
  server,
  tap,
  type,
} from '~test/app'
import { appReleases } from '@/api/releases'
import { postUrl } from '@/utils/httpClient'
import { useSendOnce } from './sendOnce'

const trade = 'StoreInfo/GetOrderChuliInfo'
const query = { info: JSON.stringify({ Name: '陈店长', Mobile: '13900000123', LoginAuthId: 123 }), yue: 800 }
const funds = () => server.user(101).balances.Frozen_balance

// Without this, the replaced clock and timers would leak into the next test.
afterEach(() => vi.restoreAllMocks())

async function transfer() {
  await type('最低5元', '50')
  await tap('确认转账')
  await enterPayPassword()
}

/** The connection breaks; whether the server books the call is left open. */
async function transferIntoTheVoid() {
  await openApp('pagesMember/smember/frecharge', { as: 101, query })
  server.fails(trade)
  await transfer()
  await sees('还没有查到结果，请1分钟后再查')
}

test('a server that books late is waited for, also beyond a reload', async () => {
  await transferIntoTheVoid()
  await reloadApp()
  await gone('还没有查到结果')
  await tap('查询转账结果')
  await sees('还没有查到结果，请1分钟后再查')
  // Replays the body of the lost request straight on the server, so the booking happens (800 − 50
  // = 750) while the page has still sent one request.
  server.call(trade, sent(trade)[0]!, 101)
  await tap('查询转账结果')
  await sees('上一笔转账（50元）已经转出')
  await sees('确认转账')
  expect([sent(trade).length, funds()]).toEqual([1, 750])
})

test('a refusal brings the figures up to date, as money may have gone out from another phone', async () => {
  await openApp('pagesMember/smember/frecharge', { as: 101, query })
  await sees('我的消费金：800元')
  // Changed behind the page's back: it still shows 800 and lets 50 through, so the 30 can only
  // appear by loading again after the refusal.
  server.user(101).balances.Frozen_balance = 30
  await transfer()
  await sees('消费金不足')
  await sees('我的消费金：30元')
})

test('a success that a reload wiped off the screen is told again', async () => {
  await openApp('pagesMember/smember/frecharge', { as: 101, query })
  const wait = window.setTimeout
  // Drops timers of exactly 1000 ms, as if the reload came before they ran; all others run as
  // usual.
  const inTheFirstSecond = (run: () => void, time?: number) => (time === 1000 ? 0 : wait(run, time))
  vi.spyOn(window, 'setTimeout').mockImplementation(inTheFirstSecond as typeof wait)
  await transfer()
  await sees('转账成功')
  await restartApp('pagesMember/smember/frecharge', query)
  await tap('查询转账结果')
  await sees('上一笔转账（50元）已经转出')
  await sees('确认转账')
  expect([sent(trade).length, funds()]).toEqual([1, 750])
})

test('money counts as kept only when the call can no longer arrive', async () => {
  await transferIntoTheVoid()
  const now = Date.now()
  vi.spyOn(Date, 'now').mockImplementation(() => now + 75_000)
  await tap('查询转账结果')
  // The page wasn't reloaded, so the attempt is its own and the toast says 这笔 instead of 上一笔.
  await sees('没有查到这笔转账（50元），款项没有转出')
  await sees('确认转账')
  expect(funds()).toBe(800)
})

test.each<[string, string[], string[] | undefined, boolean]>([
  ['the newest first', ['a', 'b'], ['c', 'a', 'b'], true],
  ['the newest last', ['a', 'b'], ['a', 'b', 'c'], true],
  ['a second one in the same second', ['a'], ['a', 'a'], true],
  ['an earlier one that was refused meanwhile', ['a'], [], false],
  ['nothing, as they can’t be read', ['a'], undefined, false],
])('after a lost answer the records show %s', async (_, before, now, isFound) => {
  await openApp('pages/index/index')
  const records = vi.fn(() => Promise.resolve(now)).mockResolvedValueOnce(before)
  const once = useSendOnce({
    verb: '转账',
    loading: '转账中',
    name: (sum: number) => String(sum),
    records,
  })
  const post = vi.fn(() => Promise.resolve(undefined))
  expect(!!(await once.send(50, post))).toBe(isFound)
  // What is open is not sent again.
  if (!isFound) await once.send(50, post)
  // Where nothing was found, the second `send` ends at the look-up, with `open` or `unread`,
  // before it reaches `post`.
  expect(post).toHaveBeenCalledTimes(1)
})

test('what was typed after a lost answer changes the record that was made', async () => {
  await openApp('pages/index/index')
  const made: { Id: number; price: number }[] = []
  let isOnline = true
  const once = useSendOnce({
    verb: '保存',
    loading: '正在保存',
    records: (_price: number) => Promise.resolve(isOnline ? made.map(({ Id }) => Id) : undefined),
  })
  const save = (price: number) =>
    once.send(price, (Id = 0) => {
      if (Id) made.find((one) => one.Id === Id)!.price = price
      else made.push({ Id: made.length + 1, price })
      return isOnline
        ? postUrl('Public/UserInfo/GetUpdateCode', { Type: appReleases, UserId: 0 })
        : Promise.resolve(undefined)
    })
  // `send` asks for the records before its first await, so they are still readable (empty) here.
  // `post` runs after the switch: it makes record 1 at price 10, but its answer is lost. Saving 12
  // then finds Id 1 and changes that record.
  const lost = save(10)
  isOnline = false
  expect(await lost).toBeUndefined()
  isOnline = true
  expect(await save(12)).toMatchObject({ Id: 1 })
  expect(made).toEqual([{ Id: 1, price: 12 }])
})
