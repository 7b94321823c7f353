/*
 * Drives whole pages against a simulated server and checks what they send and keep. The small
 * helpers fill one form each, and a table pairs them with the request, page and button that they
 * belong to. Each row fails once and then succeeds from the same form. A separate test covers the
 * length limit of a text field.
 */
import { expect, test } from 'vitest'
import { openPage } from '@/framework/navigation'
import { chooseFiles } from '@/phone/camera'
import { askPermission } from '@/phone/permission'
import { arrives, gone, openApp, route, sees, sent, server, storedUnder, tap, type, until } from '~test/app'
import { next, picture } from '~test/phone'

async function editAddress() {
  await tap('编辑林小柚')
  await type('请输入详细地址', '湖滨路2号')
}

async function typePassword() {
  await type('请输入新密码', 'abc12345')
  await type('请再输入新密码', 'abc12345')
}

async function addPhoto() {
  next(askPermission, 1)
  next(chooseFiles, [picture()])
  await tap('添加图片')
}

/**
 * Waits for the first picture before adding the second. The add button going away shows that both
 * places are taken.
 */
async function fillIdentity() {
  await addPhoto()
  await sees('删除第1张图片')
  await addPhoto()
  await gone('添加图片')
  await tap('我同意')
}

test.each([
  ['UserInfo/UpdateMemberAddress', 101, 'pagesMember/address/list', editAddress, '保存', '地址添加成功'],
  ['UserInfo/UpdatePwdInfo', 102, 'pagesMember/member/setPwd', typePassword, '确认', '登录密码设置成功'],
  ['UserInfo/AddIdentityInfo', 102, 'pagesMember/member/certification', fillIdentity, '确认', '认证成功'],
] as const)(
  '%s answered by HTTP 500 is no success, and can be sent again',
  async (path, as, page, fill, button, success) => {
    // The profile page shows the toasts of the pages above it.
    await openApp('pagesMember/member/index', { as })
    openPage(page)
    await arrives(page)
    await fill()
    const form = route()
    server.breaks(path)
    await tap(button)
    await sees('服务器开小差了')
    expect(route()).toBe(form)
    // The stored user must still agree with the server, so a failed save can't mark the password
    // or certification as set.
    expect(storedUnder('UserInfo')).toMatchObject({
      PwdStatus: !!server.user(as).password,
      CertifiCation: server.user(as).CertifiCation,
    })

    // The form is not filled again: its values must have survived the failure.
    await tap(button)
    await sees(new RegExp(`^${success}$`))
    expect(sent(path)).toHaveLength(2)
  },
)

test('a stored text that is longer than its field allows is shown and saved whole', async () => {
  const name = 'yangmei-farm-wuxi-2026-01'
  await openApp('pagesMember/member/setWeiXin', { as: 101, query: { name } })
  // The typed text adds '-and-more' to the stored name. Only the addition may be cut off, not the
  // name itself.
  await type('请输入微信号码', `${name}-and-more`)
  await tap('确定')
  await until(() => expect(sent('UserInfo/UpdateUserType')).toMatchObject([{ Value: name }]))
})
