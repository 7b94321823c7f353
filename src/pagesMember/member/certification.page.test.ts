/*
 * Walks user 102 through the identity form, from the member page to the certified state, and looks
 * at the form again as user 101, who is already certified. Photos go in through a faked camera,
 * and recognition fills the fields from them. The result is checked in three places: the server's
 * record, the user stored on the device and the notice shown by the phone. Camera answers must be
 * queued before the tap that uses them, and server failures before the request they are meant for.
 */
import { expect, test } from 'vitest'
import { chooseFiles } from '@/phone/camera'
import { showNotice } from '@/phone/notices'
import { askPermission } from '@/phone/permission'
import { arrives, gone, openApp, sees, sent, server, storedUnder, tap, type, until, view } from '~test/app'
import { calls, next, picture } from '~test/phone'

const recognition = 'ocr/rest/2.0/ocr/v1/idcard'

async function openForm() {
  await openApp('pagesMember/member/index', { as: 102 })
  await tap('点击实名')
  await arrives('pagesMember/member/certification')
}

/**
 * Permission and picture are queued first, because the tap uses both at once.
 */
async function addPhoto(name: string) {
  next(askPermission, 1)
  next(chooseFiles, [picture(name)])
  // The first box that is still empty.
  await tap('添加图片')
}

test('the photos fill the form; the certified user is known to the page below and to the device', async () => {
  await openForm()
  await addPhoto('front')
  // Wait until the first photo is in its box. Tapping earlier would find that box still empty and
  // aim the second photo at it.
  await sees('删除第1张图片')
  await addPhoto('back')
  await gone('添加图片')
  await tap('确认')
  await sees('请先允许协议')
  await tap('我同意')
  // Two different troubles in turn: a refusal, after which the form can be sent again, and then a
  // success whose answer is lost.
  server.refuses('UserInfo/AddIdentityInfo', '身份信息核验未通过')
  await tap('确认')
  await sees('身份信息核验未通过')
  server.loses('UserInfo/AddIdentityInfo')
  await tap('确认')
  await arrives('pagesMember/member/index')
  await sees('认证成功')
  await sees('已实名')

  // One request for each of those attempts; the lost answer must not lead to a third.
  expect(sent('UserInfo/AddIdentityInfo')).toHaveLength(2)
  const { identity } = server.user(102)
  // Nothing was typed in this test, so these values can only come from the recognised photos.
  expect(identity).toMatchObject({ NameNumber: '320211199003074525', SfzYxq: '20360501' })
  expect(identity?.SfzAdd).toContain('湖滨路1号')
  expect(identity?.SfzZmimg).not.toBe(identity?.SfzGhimg)
  expect(storedUnder('UserInfo')).toMatchObject({ CertifiCation: true, RealName: '林小柚' })
  expect(calls(showNotice)[0]?.[0]).toMatchObject({
    title: '实名认证成功',
    payload: { session_id: '100004', page: '/pages/member/index' },
  })
})

test('without recognition the photo counts all the same; a deleted one does not', async () => {
  await openForm()
  await tap('我同意')
  // Only the front photo meets the failure. It still fills its box, and the name is typed by hand
  // afterwards.
  server.fails(recognition)
  await addPhoto('front')
  await sees('没有识别出来，请手动填写')
  await sees('删除第1张图片')
  await addPhoto('back')
  await gone('添加图片')
  await type('上传身份证自动识别', '林小柚')

  await tap('删除第1张图片')
  await sees('确定要删除吗？')
  await tap('取消')
  await gone('确定要删除吗？')
  // After cancelling, both boxes are still full, so no add button may come back.
  await gone('添加图片')
  await tap('删除第1张图片')
  await tap('确认')
  await sees('添加图片')
})

test('who is certified reads name and number', async () => {
  await openApp('pagesMember/member/certification', { as: 101 })
  await sees('320211199003074525')
  expect(view()).toContain('林小柚')
  // A certified user has nothing to recognise, so no recognition token is requested.
  expect(sent('ArticleInfo/GetYozBaiduToken')).toEqual([])
  await until(() => expect(sent('UserInfo/GetRealNameListInfo')).toHaveLength(1))
})
