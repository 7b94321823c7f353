/*
 * Runs the settings page against a simulated server and phone: signing out, the privacy switch,
 * closing the account and updating the app. Most tests first let a step fail, check that nothing
 * was lost or changed, and then repeat it with success. An injected refusal or answer is used up
 * by one request, so the repeated step meets the normal server.
 */
import { expect, test } from 'vitest'
import { installUpdate } from '@/phone/device'
import { downloadFile } from '@/phone/files'
import { arrives, gone, openApp, pressBack, sees, sent, server, storedUnder, tap } from '~test/app'
import { calls, next } from '~test/phone'

const openSettings = () => openApp('pagesMember/setting/setting', { as: 101 })

test('signing out ends the session; a refusal keeps it', async () => {
  await openSettings()
  const token = storedUnder('Token')
  server.refuses('UserInfo/GetLoginOut', '稍后再试')
  await tap('退出登录')
  await tap('确定')
  await sees('稍后再试')
  // The refused sign-out must leave the same token, not merely some token.
  expect(storedUnder('Token')).toBe(token)
  await tap('退出登录')
  await tap('确定')
  await arrives('pagesMember/index/login')
  expect(storedUnder('Token')).toBeFalsy()
  expect(storedUnder('UserData')).toBeFalsy()
})

test('the privacy switch shows what the server holds', async () => {
  await openSettings()
  server.refuses('UserInfo/UpdateUserType', '暂时不能修改')
  await tap('开启隐私保护', 1)
  await sees('暂时不能修改')
  expect(storedUnder('UserInfo')).toMatchObject({ Privacy: false })
  await tap('开启隐私保护', 1)
  await sees('隐私开启成功')
  expect(storedUnder('UserInfo')).toMatchObject({ Privacy: true })
  expect(sent('UserInfo/UpdateUserType').at(-1)).toMatchObject({ Type: 25, Value: 1 })
})

test('an account is closed only by somebody who knows what goes with it', async () => {
  await openSettings()
  // Without an answer the closing stops before any dialog. This failure lasts until `recovers` is
  // called, unlike the refusals below.
  server.fails('ShopInfo/GetShopMembercenter')
  await tap(/^注销账号/)
  await sees('没有查到账号的余额和订单')
  server.recovers()
  server.refuses('StoreInfo/GetCellMembercenter', '系统繁忙')
  for (const path of ['ShopInfo/GetMembershipCardInfo', 'ShopInfo/GetMemberBondInfo'] as const)
    server.answers(path, '{"Result":false,"Info":""}')
  server.answers('UserInfo/GetChiJiInfo', '{"Result":false,"LinQuNum":null}')
  // Leaves out `CanCashCommission`, so the income must appear both as not found and with its three
  // known amounts.
  const income = { ApplyCommission: 12.5, WaitRemitCommission: 3, WaitFinishCommission: 0.88 }
  server.answers('UserInfo/GetCommissionStatementInfo', JSON.stringify(income))
  await tap(/^注销账号/)
  await sees('带货商品：没有查到')
  await sees('商家余额和积分礼券：没有查到')
  await sees('会员卡余额：没有查到')
  await sees('篮子里的鸡蛋：没有查到')
  await sees('推广收益：没有查到')
  await sees('已申请提现：12.5元')
  await sees('待审核提现：3元')
  await sees('待结算收益：0.88元')
  await sees(`余额：${server.user(101).balances.Credit_balance}元`)
  await sees('待收货订单：')
  // The button belongs to the first holding that can be taken out, here the balance.
  await tap('先去提现')
  await arrives('pagesMember/balance/index')
  await pressBack()
  // The second round gets past both dialogs and is refused by the closing request itself, so the
  // session has to survive.
  server.refuses('close-account', '还有未完成的订单')
  await tap(/^注销账号/)
  await sees(/篮子里的鸡蛋：\d+枚/)
  await tap('放弃并注销')
  await tap('确认注销')
  await sees('还有未完成的订单')
  expect(storedUnder('Token')).toBeTruthy()
  await tap(/^注销账号/)
  await tap('放弃并注销')
  await tap('确认注销')
  await arrives('pagesMember/index/login')
  // Asks the server directly: the account itself must be gone, not just the session on this
  // device.
  expect(server.call('UserInfo/GetAUserInfo', {}, 101)).toMatchObject({ Result: false })
})

test('nobody gets past a release that everybody needs', async () => {
  await openSettings()
  const release = { Result: true, VersionCode: 9999, VersionName: '9.9', UpgradeType: 2 }
  server.answers('Public/UserInfo/GetUpdateCode', JSON.stringify(release))
  await tap('当前版本')
  await sees('发现新版本')
  // Going back must not dismiss this release's dialog.
  await pressBack()
  await sees('发现新版本')
})

test('a damaged package is dropped and the download offered again', async () => {
  await openApp('pagesMember/setting/setting', {
    as: 101,
    before: (db) => (db.newRelease = true),
  })
  await tap('当前版本')
  await sees('发现新版本')
  // First the download yields nothing, then it yields a package that the installer rejects. Both
  // times the offer must return.
  next(downloadFile, undefined)
  await tap('立即下载更新')
  await sees('立即下载更新')
  next(downloadFile, new Blob(['x']))
  next(installUpdate, '安装包已损坏')
  await tap('立即下载更新')
  await sees('安装包已损坏')
  await tap('确定')
  await sees('立即下载更新')
  // Only the second download reached the installer.
  expect(calls(installUpdate)).toHaveLength(1)
  await tap('关闭')
  await gone('发现新版本')
})
