/*
 * Drives the upgrade, package, shop category and boutique pages through the running app against a
 * test server. The tests tap what a user would tap, then compare the texts on view with the
 * requests the server received. Some change the server's data directly or hold back a reply, to
 * reach states that taps alone don't produce, such as a payment made elsewhere or answers in the
 * wrong order. In those tests the order of the steps is what is being tested.
 */
import { describe, expect, test } from 'vitest'
import { goBack, openPage } from '@/framework/navigation'
import { digest } from '@/rules/digest'
import {
  arrives,
  gone,
  openApp,
  query,
  sees,
  sent,
  server,
  storedUnder,
  tap,
  tapTwice,
  type,
  until,
  view,
} from '~test/app'

describe('the upgrade page', () => {
  const ordering = 'UserInfo/UpgradeCommission'
  const openLevels = () => openApp('pagesNewShop/vipshop/vipshop', { as: 101, query: { type: 1 } })

  async function orderFirstLevel() {
    await tapTwice('去开通')
    await tap('立即开通')
  }

  // The double tap must leave a single order request, which is why the whole list of sent orders
  // is compared.
  test('a level is ordered once, and shows as held when it was paid elsewhere', async () => {
    await openLevels()
    await orderFirstLevel()
    await sees('请选择支付方式')
    expect(sent(ordering)).toEqual([{ UserId: 101, LevelId: 1 }])

    openPage('pagesNewShop/upgrade/list')
    await arrives('pagesNewShop/upgrade/list')
    // The order is paid by a direct call to the server while another page covers the upgrade page.
    // So the upgrade page can learn of it only on return, when it must show the level as held and
    // drop the payment popup.
    const { OrderSn } = server.db.orders.at(-1)!
    const paid = server.call(
      'UserInfo/GetBalancePayInfo',
      { OrderSn, OrderId: OrderSn, Pwd: digest('123456') },
      101,
    )
    expect(paid.Result).toBe(true)
    goBack()
    await sees('已开通')
    await gone('请选择支付方式')
  })

  test('a merchant buys the manager level that the page recommends', async () => {
    await openApp('pagesNewShop/vipshop/vipshop', { as: 3, query: { type: 1 } })
    await tap('去开通', 3)
    await tap('立即开通')
    await sees('请选择支付方式')
    expect(sent(ordering)).toEqual([{ UserId: 3, LevelId: 4 }])
  })

  test('a refused order shows the reason and asks for no money', async () => {
    await openLevels()
    server.refuses(ordering, '暂不支持开通')
    await orderFirstLevel()
    await sees('暂不支持开通')
    // An empty list proves that the refusal stopped the flow before any payment details were
    // requested.
    expect(sent('ShopInfo/GetMyOrderClickPayInfo')).toEqual([])
  })

  test('the held level can be bought again only when its year is over', async () => {
    await openLevels()
    const renew = () => server.call(ordering, { LevelId: 1 }, 123)
    expect(renew()).toMatchObject({ Result: false })
    // Moving the time into the past ends the held year, so the very call that was refused above
    // now yields an order.
    server.user(123).AgentVipTime = '2020-01-01T00:00:00'
    expect(renew()).toHaveProperty('Temp_Data_One')
  })
})

describe('the package pages', () => {
  // The mid in the link wins, then the stored merchant, then merchant 3. That last fallback is
  // used for the request but not written to storage, hence the null check.
  test.each([
    [900, undefined, 900],
    [0, 900, 900],
    [0, undefined, 3],
  ])('mid %s with %s stored shows merchant %s', async (mid, MerchId, shown) => {
    await openApp('pagesNewShop/index/index', { as: 101, query: { mid }, stored: MerchId ? { MerchId } : {} })
    await sees('库存')
    expect(sent('Public/UserInfo/GetCellShouYeInfo')).toEqual([{ MerchId: shown, UserId: 101, Type: 1 }])
    expect(storedUnder('MerchId')).toBe(shown === 3 ? null : shown)
  })

  test('a member buys a held level again in the repurchase mode, and a higher one the ordinary way', async () => {
    await openApp('pagesNewShop/upgrade/fugou', { as: 105 })
    await tap('绿色粮油套餐')
    await arrives('pagesOrder/goods/goods')
    expect(query()?.ism).toBe('4')

    goBack()
    await arrives('pagesNewShop/upgrade/fugou')
    await tap('团长套餐')
    await tap('智能厨具套餐')
    await sees('请点击确定去购买升级 团长套餐')
    await tap('确定')
    await arrives('pagesOrder/goods/goods')
    expect(query()?.ism).toBeUndefined()
  })

  test('the selling home corrects its tags when the membership arrives after the goods', async () => {
    await openApp('pagesNewShop/upgrade/list', { as: 105 })
    // The hold has to be in place before the page opens, or the membership could arrive ahead of
    // the goods and nothing would need correcting.
    const release = server.holds('Public/UserInfo/GetCellShouYeInfo')
    openPage('pagesCell/index/index')
    await sees('加入消费商')
    release()
    await sees('分享加入')
    await gone('加入消费商')
  })
})

test('the shop categories announce the rewards that the server reports', async () => {
  await openApp('pagesMemberShop/shopcate/index', { as: 101 })
  await sees('恭喜 吴代理 带货奖励')
  await sees('36.8元')
})

describe('the boutique zone', () => {
  const goods = 'ShopInfo/GetFlJoinShopInfo'

  test('a search asks once and empties the field for the next category', async () => {
    await openApp('pagesNewShop/upgrade/jinpin', { as: 101 })
    await sees('风衣')
    await type('输入商品名称搜索', '四件套')
    await tap('搜索')
    await gone('风衣')
    await tap('居家优选')
    // The third, empty condition shows that choosing a category no longer carries the search text.
    await until(() => expect(sent(goods).map(({ Condition }) => Condition)).toEqual(['', '四件套', '']))
  })

  test('the late goods of another category are dropped', async () => {
    await openApp('pagesNewShop/upgrade/jinpin', { as: 101 })
    await sees('风衣')
    // Holds the reply for 居家优选 until 服饰优选 has been chosen, so that it arrives last. The share
    // popup is awaited before the final check, since a check straight after the release could pass
    // before the late goods had a chance to appear.
    const release = server.holds(goods)
    await tap('居家优选')
    await tap('服饰优选')
    await sees('风衣')
    release()
    await tap('分享')
    await sees('分享到微信好友')
    expect(view()).not.toContain('四件套')
  })
})
