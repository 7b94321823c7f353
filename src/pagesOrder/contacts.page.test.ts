/*
 * Taps a contact button in the buyer's and the seller's order list and checks that the chat's
 * partner is the other party of some order in the database.
 */
import { expect, test } from 'vitest'
import { arrives, openApp, query, server, tap } from '~test/app'

test.each([
  ['联系商家', 'pagesOrder/index/index', 101, 'MerchId'],
  ['联系买家', 'pagesOrder/sindex/index', 3, 'UserId'],
] as const)('%s in a list opens the chat with that person', async (button, list, as, person) => {
  await openApp(list, { as })
  await tap(button)
  await arrives('pagesChat/chat/index')
  const { user_id } = query()!
  const partner = server.db.users.find(({ ImUid }) => ImUid === user_id)!
  expect(server.db.orders.map((order) => order[person])).toContain(partner.Id)
})
