/*
 * Taps the opened app by script and checks which taps the guard of `strayInput.ts` lets through.
 * Except where digits are typed, a test notes the place of a control and taps that place again
 * when something else lies there, with the time at which the finger came down. The guard compares
 * a tap with the last one that counted and with the latest opening or closing, so the pauses of
 * `readingTime` let earlier changes grow old first.
 */
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import { arrives, openApp, route, sees, sent, settled, tap, until } from '~test/app'
import { askPayPassword } from '@/components/dialogs'
import { ask } from './ask'
import { painted } from './frame'
import { openPage } from './navigation'
import { readingTime, slideTime } from './strayInput'

/** As iPhones send it: the second tap of two has a `detail` of 1, too. `at`: when the finger came down. */
function tapAt({ left, top, width, height }: DOMRect, at = performance.now()) {
  const [clientX, clientY] = [left + width / 2, top + height / 2]
  const click = new MouseEvent('click', { clientX, clientY, detail: 1, bubbles: true, cancelable: true })
  // The guard goes by `timeStamp`, which the constructor doesn't take, so an own property hides
  // the inherited one.
  Object.defineProperty(click, 'timeStamp', { value: at })
  // Whatever lies on top there by now gets the click, even if the rectangle was measured on
  // something else.
  document.elementFromPoint(clientX, clientY)!.dispatchEvent(click)
}
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

test('a double tap does not answer the question that it opens', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  let answer: unknown
  const question = () => void ask('确认收货？').then((given) => (answer = given))
  question()
  const place = (await sees('确定')).getBoundingClientRect()
  await pause(readingTime)
  tapAt(place)
  await until(() => expect(answer).toBe(true))

  answer = 'none yet'
  const opener = Object.assign(document.createElement('button'), { onclick: question })
  // Fills the screen, so the first tap at the noted place hits the opener and the next ones the
  // question above it.
  opener.style.cssText = `position: fixed; inset: 0`
  document.querySelector('.page:not(.covered)')!.append(opener)
  await pause(readingTime)
  const first = performance.now()
  tapAt(place)
  await sees('确认收货？')
  for (const later of [20, 40]) tapAt(place, first + later)
  // A dropped tap starts the wait anew: the one at 40 ms holds until 440 ms, so `readingTime`
  // alone could be too short.
  await pause(readingTime + 50)
  expect(answer).toBe('none yet')
  tapAt(place)
  await until(() => expect(answer).toBe(true))
})

test('who goes on tapping gets through after a second', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  let answer: unknown
  const opener = Object.assign(document.createElement('button'), {
    onclick: () => void ask('确认收货？').then((given) => (answer = given)),
  })
  opener.style.cssText = `position: fixed; inset: 0`
  document.querySelector('.page:not(.covered)')!.append(opener)
  opener.click()
  const place = (await sees('确定')).getBoundingClientRect()
  // The question was opened only to learn the button's place. Closing it is a change, too, which
  // the pause lets pass.
  await tap('取消')
  await pause(readingTime)
  tapAt(place)
  const start = performance.now()
  // A tap about every 100 ms renews the wait of 400 ms each time, so only the limit of 1000 ms
  // since the opening lets one through. After 5 seconds the loop gives up, and the test fails
  // instead of hanging.
  while (answer !== true && performance.now() - start < 5000) {
    await pause(readingTime / 4)
    tapAt(place)
  }
  expect(performance.now() - start).toBeGreaterThan(readingTime)
  expect(answer).toBe(true)
})

test('where nothing opens, neighbouring keys can be typed as fast as one likes', async () => {
  await openApp('pagesMemberShop/paycode/payment', { as: 101, query: { mid: 25 } })
  // The first digit that counts clears the record of changes, so the others need no wait, however
  // close their keys are.
  for (const digit of '148') tapAt((await sees(new RegExp(`^${digit}$`))).getBoundingClientRect())
  await sees(/148/)
})

test('each tap on the back arrow counts, but the one too many opens nothing on the home tab', async () => {
  await openApp('pages/index/index', { as: 101 })
  const chain = [
    'pagesMember/setting/setting',
    'pagesMember/member/agreement',
    'pagesMember/balance/index',
  ] as const
  for (const page of chain) openPage(page)
  const place = (await sees('返回')).getBoundingClientRect()
  await pause(readingTime)
  const first = performance.now()
  // Three pages and four taps, at 0, 50, 100 and 150 ms: an arrow after an arrow counts, but the
  // fourth tap meets the home tab, where the arrow's page has just gone.
  for (let taps = 0; taps <= chain.length; taps++) {
    tapAt(place, first + taps * 50)
    await painted()
    await nextTick() // the closed page is taken apart
  }
  await arrives('pages/index/index')
  // Gives a page that the last tap might have opened the time to show.
  await pause(readingTime)
  expect(route()).toBe('pages/index/index')
})

test('a double tap on what lies where the next page has its back arrow leaves that page open', async () => {
  await openApp('pages/index/index', { as: 101 })
  const place = (await sees('我的导师')).getBoundingClientRect()
  await pause(readingTime)
  const first = performance.now()
  tapAt(place, first)
  await arrives('pagesMember/mine/myteams')
  await painted()
  // A back arrow counts at once only after another one. Here the last tap was on something else,
  // 100 ms before, so this one is dropped.
  tapAt(place, first + 100)
  expect(route()).toBe('pagesMember/mine/myteams')
  await pause(readingTime)
  // Shows that the arrow does lie at this place: the same tap, made later, leads back.
  tapAt(place)
  await arrives('pages/index/index')
})

test('a double tap on the way to the checkout places no order', async () => {
  await openApp('pagesCart/cartshop/index', {
    as: 101,
    before(db) {
      const { Id: GoodsId, MerchId } = db.goods.find(({ Title }) => Title.startsWith('清爽防晒霜'))!
      const option = { OptionId: '', OptionJson: '{}' }
      db.cart.push({
        Id: 1,
        UserId: 101,
        GoodsType: 0,
        GoodsId,
        MerchId,
        ...option,
        Total: 1,
        Selected: 1,
        CreateTime: '',
      })
    },
  })
  const place = (await sees('去结算')).getBoundingClientRect()
  await pause(readingTime)
  const first = performance.now()
  tapAt(place, first)
  await arrives('pagesCart/order/create')
  await sees('立即支付')
  tapAt(place, first + 300)
  await settled() // until then the button takes no tap
  await pause(readingTime + 50)
  expect(sent('ShopInfo/GetBuyOrderInfo')).toHaveLength(0)
  // Who means it taps again.
  await until(() => {
    // `until` may run this more than once; without the condition each round could send another
    // order.
    if (!sent('ShopInfo/GetBuyOrderInfo').length) tapAt(place)
    expect(sent('ShopInfo/GetBuyOrderInfo')).toHaveLength(1)
  })
  await sees('请选择支付方式')
})

test('a pay password may begin with the key that lies where the keypad was asked for', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  void askPayPassword({ title: '余额支付' })
  await sees('请输入支付密码')
  const keypad = document.querySelector('.popup-sheet')!
  // The sheet has come to rest, so the key is measured where it stays.
  await until(() => expect(keypad.getBoundingClientRect().bottom).toBe(innerHeight))
  const place = (await sees(/^0$/)).getBoundingClientRect()
  await tap('关闭')

  const opener = Object.assign(document.createElement('button'), {
    onclick: () => void askPayPassword({ title: '余额支付' }),
  })
  opener.style.cssText = `position: fixed; inset: 0`
  document.querySelector('.page:not(.covered)')!.append(opener)
  await pause(readingTime)
  const first = performance.now()
  tapAt(place)
  await until(() => expect(document.querySelector('.popup-sheet')).not.toBeNull())
  const opened = performance.now()
  tapAt(place, first + 100) // the second half of a double tap, while the keypad slides in
  await until(() =>
    expect(document.querySelector('.popup-sheet')!.getBoundingClientRect().bottom).toBe(innerHeight),
  )
  await sees('已输入0位')
  // Counted from the opening, not from the first tap, which came earlier: 300 ms are enough for a
  // key, where another control would wait for 400.
  tapAt(place, opened + slideTime)
  await sees('已输入1位')
})
