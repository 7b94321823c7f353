/*
 * Drives the search page through the whole app, from typing a name to the restaurant's menu.
 */
import { expect, test } from 'vitest'
import { arrives, openApp, sees, sent, settled, tap, type } from '~test/app'

test('the same search asks again, and a restaurant that it finds opens with its menu', async () => {
  const refused = { LOCATION: -1, LOCATIONTIME: Date.now() }
  await openApp('pagesStore/search/search', { as: 101, stored: refused })
  for (const times of [1, 2]) {
    await type('输入店铺名称搜索', '馄饨')
    await tap('搜索')
    await sees('阿婆手工馄饨')
    await settled()
    // The count adds up over both rounds, so an identical second search must send its own request;
    // other conditions are left out.
    const searches = sent('StoreInfo/GetSearchStoreListInfo').filter(({ Condition }) => Condition === '馄饨')
    expect(searches).toHaveLength(times)
  }
  await tap('阿婆手工馄饨')
  await arrives('pagesCommission/userindex/index')
  await sees('点单团购')
})
