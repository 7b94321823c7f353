/*
 * Takes an order page through a deleted address, its re-selection and an unreadable address book,
 * counting order requests to tell a stopped submission from one that went out.
 */
import { expect, test } from 'vitest'
import { arrives, openApp, sees, sent, server, tap, until } from '~test/app'

const book = 'UserInfo/GetMemberAddress'
const order = 'ShopInfo/GetBuyOrderInfo'

test('only a list that came says that an address is gone, and who picks it again has it back', async () => {
  await openApp('pagesChi/dispatch/dispatch', { as: 101 })
  await sees('林小柚')
  server.answers(book, '{"Result":true,"MemberAddressInfo":[],"TotalPage":0}')
  await tap('确定下单')
  await sees('所选的收货地址已被删除')
  await tap('知道了')
  await tap('请选择收货地址')
  await arrives('pagesMember/address/list')
  await tap('林小柚')
  await arrives('pagesChi/dispatch/dispatch')
  await sees('林小柚')
  expect(sent(order)).toHaveLength(0)

  // A refused lookup makes `findInBook` give `undefined`, not `null`, so the order goes ahead.
  server.refuses(book, '系统繁忙')
  await tap('确定下单')
  await until(() => expect(sent(order)).toHaveLength(1))
})
