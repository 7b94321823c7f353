/*
 * Drives the receiving-account overview and editor through the test app, with a test server that
 * can fail, refuse or give a set answer. Each test opens a page, disturbs the load, then saves
 * through the keypad. The saved request and the stored record show what became of the typed and
 * the stored values.
 */
import { expect, test } from 'vitest'
import { goBack } from '@/framework/navigation'
import { gone, openApp, reloadApp, sees, sent, server, tap, type } from '~test/app'

/**
 * Needs a page that shows the confirm button. The pattern for a digit is anchored, so it can't hit
 * a longer text that contains the digit.
 */
async function confirmWith(password: string) {
  await tap('确认')
  await sees('设置收款信息')
  for (const digit of password) await tap(new RegExp(`^${digit}$`))
}

test('an account is edited only once it has loaded, saved with the pay password, and shown in the overview', async () => {
  await openApp('pagesCell/mine/paylist', { as: 101 })
  await sees('姓名：林小柚')
  // A copy, since comparing the stored record with itself would pass whatever the save changed.
  const before = { ...server.db.receivingAccounts[101] }
  server.fails('StoreInfo/GetCellpaybankInfo')
  await tap('银行卡账号')
  await sees('网络连接失败')
  await gone(/^确认$/)
  await tap(/^(重试|重新加载)$/)

  await type('请输入银行卡卡号', '6222020000000000007')
  await reloadApp()
  await tap('开启银行卡')
  await confirmWith('654321')
  await sees('支付密码不正确')
  expect(server.db.receivingAccounts[101]).toEqual(before)

  await confirmWith('123456')
  await sees('银行卡收款设置成功')
  // Index 1 is the second request; the first carried the wrong password.
  expect(sent('StoreInfo/GetCellSetpaybankInfo')[1]).toMatchObject({
    Type: '3',
    val1: '中国工商银行无锡滨湖支行',
    val2: '林小柚',
    val3: '6222020000000000007',
    val4: '13900000101',
  })
  expect(server.db.receivingAccounts[101]).toMatchObject({ IsZfb: true, ZfbName: '林小柚' })
  goBack()
  await sees('6222020000000000007')
})

test('a refused load does not make the keypad ask for a new pay password', async () => {
  await openApp('pagesCell/mine/paylist', { as: 101 })
  await sees('姓名：林小柚')
  server.answers(
    'StoreInfo/GetCellpaybankInfo',
    '{"Result":false,"Info":"暂无收款账号","payPwdStatus":false}',
  )
  await tap('微信账号')
  await confirmWith('123456')
  await sees('微信收款设置成功')
})

test('what was typed after a refused load stays when the stored account comes', async () => {
  await openApp('pagesCell/mine/payset', {
    as: 101,
    query: { type: '3' },
    before: () => server.refuses('StoreInfo/GetCellpaybankInfo', '系统繁忙'),
  })
  await type('请输入银行卡卡号', '6222020000000000007')
  await type('请输入手机号', '13700000007')
  // Typing and then clearing leaves the field empty, so the stored 13900000101 is sent for it,
  // while the typed card number is kept.
  await type('请输入手机号', '')
  await tap('点击重试')
  await gone('点击重试')
  await confirmWith('123456')
  await sees('银行卡收款设置成功')
  // Matching against an array also checks its length: exactly one save was sent.
  expect(sent('StoreInfo/GetCellSetpaybankInfo')).toMatchObject([
    { val2: '林小柚', val3: '6222020000000000007', val4: '13900000101' },
  ])
})
