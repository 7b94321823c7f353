// Whom an order's buttons reach in a real platform's browser, which has no chat.
import '~test/browserOnly'
import { expect, test } from 'vitest'
import { openLink } from '@/phone/apps'
import { permissionState } from '@/phone/permission'
import { writeClipboard } from '@/phone/device'
import { openApp, sees, sent, server, tap, until } from '~test/app'
import { calls, next } from '~test/phone'

// Without chat, the list has to load the order's details before it can call, hence the request
// named in each row. `as const` keeps the field names literal, so that `order[person]` compiles.
test.each([
  ['联系商家', 'pagesOrder/index/index', 101, 'ShopInfo/GetMyOrderDetailsInfo', 'MerchId'],
  ['联系买家', 'pagesOrder/sindex/index', 3, 'ShopInfo/GetOrderDetailsByMerch', 'UserId'],
] as const)('%s in a list calls that person', async (button, list, as, details, person) => {
  await openApp(list, { as })
  // Both phone answers must be in place before the tap that needs them.
  next(permissionState, 1)
  next(openLink, undefined)
  await tap(button)
  await until(() => expect(calls(openLink)).toHaveLength(1))
  // The order is taken from the request, so the test doesn't depend on which one the list shows
  // first.
  const order = server.db.orders.find(({ OrderSn }) => OrderSn === sent(details)[0]!.OrderSn)!
  expect(calls(openLink)).toEqual([[`tel:${server.user(order[person]).Mobile}`]])
})

test('the customer’s name stays copied where nothing can be shared', async () => {
  await openApp('pagesOrder/gukechaxun/gukechaxun', { as: 3, query: { type: 2 } })
  next(writeClipboard, true)
  await tap('分享到微信')
  await sees('复制成功')
  const names = server.db.users.map(({ RealName, NickName }) => [RealName, NickName]).flat()
  expect(calls(writeClipboard)).toHaveLength(1)
  expect(names).toContain(calls(writeClipboard)[0]![0])
})
