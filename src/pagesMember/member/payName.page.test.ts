/*
 * Sets up the accounts for withdrawals, bank card and Alipay, and checks what the server keeps.
 * Both are stored as JSON text in a field of the user, so the tests parse it, and the last ones
 * feed in text that is escaped or broken. An Alipay account needs its owner's consent first, and
 * the bank form needs a certified name. The phone's consent is queued before each tap that asks
 * for it.
 */
import { expect, test } from 'vitest'
import { openPage } from '@/framework/navigation'
import { authorise } from '@/phone/accounts'
import { arrives, openApp, reloadApp, sees, sent, server, storedUnder, tap, tapTwice, type } from '~test/app'
import { next } from '~test/phone'

async function openAccount(n: 'ali' | 'bank', as = 101) {
  // The member page lies below the form, so a successful save has a page to return to.
  await openApp('pagesMember/member/index', { as })
  openPage('pagesMember/member/payName', { n })
  await arrives('pagesMember/member/payName')
}

const account = (field: 'MerchCash' | 'MerchAlipayBind') => JSON.parse(server.user(101)[field]) as unknown

test('a bank card is saved with its bank and its whole number, once', async () => {
  await openAccount('bank')
  await tap('修改')
  await tap('开 户 行')
  // The app is reloaded in the middle of choosing a bank; the choice must still find its way into
  // the form.
  await reloadApp()
  await tap('招商银行')
  // Typed in groups with spaces, saved as 19 digits without them.
  await type('请输入银行卡号', '6225 8801 2345 6789 012')
  await tapTwice('确认')
  await arrives('pagesMember/member/index')
  await sees('提现账号设置成功')
  const saved = {
    BankName: '招商银行',
    Id: '',
    RealName: '林小柚',
    BankId: '',
    BankCard: '6225880123456789012',
  }
  expect(account('MerchCash')).toEqual(saved)
  // The device must hold the very same text. This compares strings, so the order of the keys in
  // `saved` matters too.
  expect(storedUnder('UserInfo')).toMatchObject({ MerchCash: JSON.stringify(saved) })
  expect(sent('UserInfo/UpdateUserType')).toHaveLength(1)
})

test('an Alipay account is saved only after its owner has agreed there', async () => {
  await openAccount('ali')
  await tap('修改')
  await type('请输入支付宝账号', '')
  await tap('确认')
  await sees('请输入支付宝账户')
  await type('请输入支付宝账号', 'lin@example.com')
  next(authorise, 'failed')
  await tap('确认')
  await sees('授权失败，请重试')
  // A failed consent must leave the account as it was, so nothing is sent.
  expect(sent('UserInfo/UpdateUserType')).toEqual([])

  next(authorise, { code: 'ali-lin' })
  await tap('确认')
  await arrives('pagesMember/member/index')
  // What is saved is the address that was typed, not the code from the consent.
  expect(account('MerchAlipayBind')).toEqual({ alipayId: 'lin@example.com', name: '林小柚' })
})

test('who has no certified name is led to the certification', async () => {
  await openAccount('bank', 102)
  await tap('确认')
  await sees('请输入真实姓名')
  await arrives('pagesMember/member/certification')
})

// The first value is escaped JSON with the card number 6222. The second ends in the middle of an
// escape and cannot be decoded, so the page offers the empty form with its confirm button.
test.each([
  ['an account that arrives URL-escaped reads the same', '%7b%22BankCard%22%3a%226222%22%7d', '6222'],
  ['a broken one counts as none', '%7b%E4%', '确认'],
])('%s', async (_, MerchCash, shown) => {
  const before = (db: typeof server.db) => (db.users.find(({ Id }) => Id === 101)!.MerchCash = MerchCash)
  await openApp('pagesMember/member/payName', { as: 101, query: { n: 'bank' }, before })
  await sees(shown)
})
