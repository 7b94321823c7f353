// Paying in a real platform's browser, which has neither WeChat Pay nor Alipay, nor a way to hand a link to WeChat.
import '~test/browserOnly'
import { expect, test } from 'vitest'
import { writeClipboard } from '@/phone/device'
import {
  arrives,
  enterPayPassword,
  gone,
  openApp,
  pressBack,
  sees,
  sent,
  server,
  settled,
  tap,
  type,
  view,
} from '~test/app'
import { cashierOf } from '~backend/cashier/cashierRecords'
import type { Db } from '~backend/core/db'
import { createOrder } from '~backend/orders/orderBook'
import { cardOf } from '~backend/wallet/ledger'
import { goBack } from '@/framework/navigation'
import { globalData } from '@/utils/globalData'
import { calls, next } from '~test/phone'

test('an order offers what can pay it here, and a friend gets the link by hand', async () => {
  // The nickname is overwritten because the message expected below names the sender by a masked
  // phone number: a 1, two digits, four asterisks and four digits.
  const before = (db: Db) => void (db.users.find(({ Id }) => Id === 101)!.NickName = '')
  await openApp('pagesOrder/index/index', { as: 101, before })
  await tap('去付款')
  await sees('余额支付')
  await gone('微信支付')
  await tap('找微信好友支付')
  // The fake clipboard gets its answer before the tap that makes the page write to it.
  next(writeClipboard, true)
  await tap('发送给微信好友')
  await sees('链接已复制，请到微信粘贴发送')
  expect(calls(writeClipboard)[0]![0]).toMatch(
    /^我是1\d\d\*{4}\d{4}请您帮我支付一笔订单！\n.+#\/pagesCommission\/pay\/index\?oid=/,
  )
  await tap('余额支付')
  await tap('确认支付')
  await sees('请输入支付密码')
})

test('a top-up that nothing here can pay says so before it makes an order', async () => {
  await openApp('pagesMember/balance/recharge', { as: 101 })
  await sees('微信和支付宝支付需要在手机 App 中使用')
  await gone('确认充值')
})

/**
 * Curried, so that `poor(101)` can be handed over as `before` and change the database ahead of the
 * page. A balance of 0 is still a known one for `loadBalances`, which gives up only on
 * `undefined`, and it is short of any positive price, even `oneFen`: 0 < 0.01.
 */
const poor = (Id: number) => (db: Db) =>
  void (db.users.find((user) => user.Id === Id)!.balances.Credit_balance = 0)

test('who has too little balance learns it before there is an order, and gets the app', async () => {
  await openApp('pagesMember/smember/recharge', { as: 101, query: { mid: 900 }, before: poor(101) })
  const orders = server.db.orders.length
  await type('最低充值', '20')
  await tap('确认充值')
  await sees(/不够支付这笔订单。下单后可以请好友付款/)
  await tap('下载 App')
  await arrives('pagesCell/index/down')
  // Choosing the app makes `canPayOrder` return false, so the count from before the tap still
  // holds.
  expect(server.db.orders).toHaveLength(orders)
  goBack()
  await tap('确认充值')
  // Nothing was ordered, so the same question comes again. This answer makes `canPayOrder` return
  // true, and the payment can then be handed to a friend.
  await tap('仍要下单')
  await sees('找微信好友支付')
})

test('who has less than a level costs learns it, too', async () => {
  const before = (db: Db) => void (db.users.find(({ Id }) => Id === 101)!.balances.Credit_balance = 5)
  await openApp('pagesCommission/joinvip/index', { as: 101, before })
  const orders = server.db.orders.length
  await tap('点击开通店长')
  await tap('立即购买')
  await sees(/余额是￥5，不够支付这笔订单/)
  expect(server.db.orders).toHaveLength(orders)
})

test('a member card that covers the bill pays it without a warning', async () => {
  // With a balance of 0, `loadBalances` also asks for the card at merchant 25. `isShort` compares
  // with less than, so a card that holds exactly 8 covers a bill of 8 and `hasEnough` raises no
  // question.
  const before = (db: Db) => {
    poor(101)(db)
    cardOf(
      db,
      db.users.find(({ Id }) => Id === 101)!,
      25,
    ).Merchbalance = 8
  }
  await openApp('pagesMemberShop/paycode/payment', { as: 101, query: { mid: 25 }, before })
  await tap(/^8$/)
  await tap('付款')
  await sees('会员支付')
})

test('whose session ends at the look into his balance is asked nothing of the bill before', async () => {
  const FrozenFree = '[{"money":"1","persent":"100"}]'
  const before = (db: Db) => void Object.assign(cashierOf(db, 25)!, { FrozenFree })
  await openApp('pagesMemberShop/paycode/payment', { as: 101, query: { mid: 25 }, before })
  for (const key of '500') await tap(key)
  await tap('使用消费金')
  await tap('付款')
  // The call arrives but its answer is dropped, so the page can't tell whether there is an order
  // and leads to the list of orders.
  server.loses('StoreInfo/Payment')
  await enterPayPassword()
  await arrives('pagesOrder/index/index')
  await pressBack()
  await sees(/300元/)
  // From here on the look at the balance is refused with a 401, which leads to the sign-in.
  server.answers('UserInfo/GetZzUserInfo', '{"Result":false,"Info":"请先登录"}', 401)
  await tap('付款')
  await arrives('pagesMember/index/login')
  // A check that a text is absent could pass too early while something is still under way, so the
  // app has to come to rest first.
  await settled()
  expect(view()).not.toContain('上次下单没有收到结果')
})

test('what the payment page takes is no dead end for an empty balance either', async () => {
  await openApp('pagesMovecode/recharge/recharge', { as: 101, before: poor(101) })
  const orders = server.db.orders.length
  await tap('立即充值')
  await sees(/不够支付这笔订单/)
  expect(server.db.orders).toHaveLength(orders)
  await tap('仍要下单')
  await arrives('pagesCommission/pay/index')
  await sees('发送给微信好友')
})

test('a friend who can’t pay here learns it before he agrees', async () => {
  await openApp('pagesCommission/pay/index', {
    as: 104,
    outside: true,
    before: poor(104),
    // A function, because the order has to be made in the fake database before its number can go
    // into the address. User 101 owns it, and 104, who opens it, has 0 against a price of 30.
    query: ({ db }) => ({
      oid: createOrder(
        db,
        db.users.find(({ Id }) => Id === 101)!,
        'goods',
        { Price: 30 },
      ).OrderSn,
    }),
  })
  await sees(/微信和支付宝支付需要在手机 App 中使用/)
  await sees('下载 App')
  // The text sits inside the button, so the disabled state is read from the button around it.
  expect((await sees('余额不足')).closest('button')!.disabled).toBe(true)
})

test('eggs that are paid for come without a video', async () => {
  await openApp('pagesChi/index/index', { as: 101 })
  await tap('小鸡')
  await sees(/成功领取\d+枚鸡蛋/)
})

test('the clock-in comes without a video for those who have paid for it', async () => {
  const before = (db: Db) => void (db.users.find(({ Id }) => Id === 101)!.farmOwner = true)
  await openApp('pagesCart/cps/cps', { as: 101, before })
  await sees(/员工工资：-?\d/)
  globalData.lastVideo = 0
  await tap(/^领取积分$/, 0)
  await tap('确定领取')
  // Changed in the server's data while the page stays open, so that the same button now meets the
  // need for a video.
  server.user(101).farmOwner = false
  globalData.lastVideo = 0
  await tap(/^领取积分$/, 0)
  await sees('激励视频需要在手机 App 中使用')
  // The one request belongs to the first claim; the second ended at the toast and sent nothing.
  expect(sent('ShopInfo/GetExchangeInfo')).toHaveLength(1)
})

test('points that take a video are not promised', async () => {
  await openApp('pagesOrder/index/index', { as: 101 })
  await sees('查看物流')
  expect(view()).not.toMatch(/领取积分|绿色积分/)
  await sees('再次购买') // the order doesn't wait for them
  await tap(/^删除订单$/, 1)
  await sees(/还没有在 App 中领取/)
  await openApp('pagesCart/pay/paysuccess', {
    as: 101,
    query: ({ db }) => ({
      oid: db.orders.find(
        ({ UserId, OrderSn, Status }) => UserId === 101 && /SH/.test(OrderSn) && Status > 0,
      )!.OrderSn,
    }),
  })
  await sees('订单支付成功')
  // Waiting for the level first keeps the check for the missing points from passing on a page that
  // is only half filled.
  await sees(/店长等级/)
  expect(view()).not.toContain('绿色积分')
})

test('daily tasks that take a video lead to the app, except for those who have paid for them', async () => {
  const owner = (db: Db) => void (db.users.find(({ Id }) => Id === 101)!.farmOwner = true)
  await openApp('pagesCommission/fulizhuanqu/fulizhuanqu', { as: 101 })
  await tap('打卡补贴')
  await sees('每日打卡签到')
  expect(view()).not.toMatch(/签到$|打卡$/m)
  await tap('下载 App')
  await arrives('pagesCell/index/down')

  await openApp('pagesCommission/fulizhuanqu/fulizhuanqu', { as: 101, before: owner })
  await tap('打卡补贴')
  // Anchored at both ends, so that neither the tab 打卡补贴 nor the heading 每日打卡签到 can stand in for
  // the button.
  await sees(/^打卡$/)
  await openApp('pagesCart/cps/cps', { as: 101 })
  await tap('App 领取')
  await arrives('pagesCell/index/down')
})
