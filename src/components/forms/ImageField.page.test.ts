/*
 * Runs the picture field inside a small form of its own, mounted over an open page of the app, and
 * works it by taps. Permission, chosen files and server faults are queued before the tap that uses
 * them. The tests then check the addresses that the form holds, the toasts and the calls that went
 * out.
 */
import { expect, test } from 'vitest'
import { createApp, h, ref } from 'vue'
import { ProfileItem } from '@/api/account'
import { useForm } from './form'
import { chooseFiles } from '@/phone/camera'
import { uploadFile } from '@/phone/files'
import { askPermission } from '@/phone/permission'
import { submit } from '@/utils/httpClient'
import { gone, openApp, restartApp, sees, sent, server, tap, until } from '~test/app'
import { calls, next, picture } from '~test/phone'
import ImageField from './ImageField.vue'

const below = 'pagesMember/member/fogetpass'

/** A form with nothing but pictures, over any page. */
async function openForm(start: string[] = [], opened = openApp(below, { as: 101 })) {
  await opened
  // Shared by the test and the form: the field writes each new list here, and `send` reads it only
  // after `useForm` has waited for the uploads.
  const urls = ref(start)
  const app = createApp({
    setup() {
      const form = useForm(
        {},
        {
          send: () =>
            submit('UserInfo/UpdateUserType', {
              ExtensionCode: '',
              Type: ProfileItem.avatar,
              Value: JSON.stringify(urls.value),
            }),
          done() {},
        },
      )
      return () => [
        h(ImageField, {
          modelValue: urls.value,
          'onUpdate:modelValue': (value: string[]) => (urls.value = value),
          folder: 'refund',
          max: 4,
        }),
        h('button', { onClick: () => form.submit() }, '提交'),
      ]
    },
  })
  const place = document.body.appendChild(document.createElement('div'))
  place.style.cssText = 'position: relative; z-index: 1' // the app fills the screen
  app.mount(place)
  return urls
}

const photos = (...widths: number[]) => widths.map((width) => picture('photo', width))

/**
 * A picture is recognised by its width, which the upload keeps: [11, 13] means that the second of
 * 11, 12 and 13 is missing.
 */
const widths = (urls: string[]) =>
  Promise.all(
    urls.map(async (url) => {
      const { file } = server.db.uploads[url.replace('/pictures/uploads/', '')]!
      return (await createImageBitmap(file)).width
    }),
  )

async function removeFirst() {
  await tap('删除第1张图片')
  await sees('确定要删除这张图片吗？')
  await tap('确认')
}

test('pictures keep the order in which they were chosen; one that fails says so and goes', async () => {
  const urls = await openForm()
  next(askPermission, 1)
  next(chooseFiles, photos(11, 12, 13))
  // The first token request waits and the second is refused, so picture 11 finishes last and must
  // still come first. The form is submitted meanwhile: its wait ends with a failed upload, so
  // nothing goes out until the second tap.
  const answer = server.holds('UserInfo/GetQiNiuUploadToken')
  server.refuses('UserInfo/GetQiNiuUploadToken', '上传太频繁')
  await tap('添加图片')
  await sees('上传太频繁')
  await sees('正在上传')
  await tap('提交')
  answer()
  await gone('正在上传')
  expect(await widths(urls.value)).toEqual([11, 13])
  // Both keys begin with the same user id and perhaps the same millisecond; only their random ends
  // surely tell them apart.
  expect(new Set(calls(uploadFile).map(([, form]) => form.key)).size).toBe(2)
  expect(sent('UserInfo/UpdateUserType')).toEqual([])

  await tap('提交')
  await until(() => expect(JSON.parse(String(sent('UserInfo/UpdateUserType')[0]?.Value))).toHaveLength(2))
})

test('a deleted picture leaves the list only when the server has deleted it', async () => {
  const urls = await openForm()
  next(askPermission, 1)
  next(chooseFiles, photos(11, 12))
  await tap('添加图片')
  await until(() => expect(urls.value).toHaveLength(2))
  server.refuses('UserInfo/DeleteQiniuImgInfo', '')
  await removeFirst()
  await sees('删除失败')
  await removeFirst()
  await sees('删除成功')
  expect(await widths(urls.value)).toEqual([12])
})

test('a refusal after a lost answer says that the picture is gone, also after a restart; no other does', async () => {
  const deletion = 'UserInfo/DeleteQiniuImgInfo'
  const before = await openForm(['/static/logo.png'])
  server.refuses(deletion, '图片不存在')
  await removeFirst()
  await sees('图片不存在')
  for (const [fault, text] of [
    ['breaks', '服务器开小差了'],
    ['fails', '网络连接失败'],
  ] as const) {
    // A lost answer leaves open whether the picture was deleted, so its address is stored. That
    // record outlasts the restart and turns the later refusal into a success.
    server[fault](deletion)
    await removeFirst()
    await sees(text)
  }
  expect(before.value).toHaveLength(1)
  const urls = await openForm(before.value, restartApp(below))
  server.refuses(deletion, '图片不存在')
  await removeFirst()
  await sees('删除成功')
  expect(urls.value).toEqual([])
})

test('a long press on a picture opens the viewer at that picture', async () => {
  await openForm(['/static/logo.png', '/static/addwxqun.jpg'])
  const second = [...document.querySelectorAll('.image-field .van-image')].at(-1)!
  // No pointerup follows, so the press lasts until the viewer opens.
  second.dispatchEvent(new PointerEvent('pointerdown'))
  await sees('2 / 2')
})
