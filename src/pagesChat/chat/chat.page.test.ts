/*
 * Plays whole chats on the pages as user 101, while the other side speaks through direct calls to
 * `Backstage/Chat` as user 123. Faults are set just before the step that has to meet them, at the
 * server or in the phone's functions. Results are read on the screen, in the requests and in the
 * server's stored messages. The page keeps reading the chat by itself, so steps that depend on
 * timing wait for a reading first.
 */
import { expect, test } from 'vitest'
import { openPage } from '@/framework/navigation'
import { chooseFiles } from '@/phone/camera'
import { sendMessage } from '@/phone/chat'
import {
  arrives,
  gone,
  openApp,
  pickedOn,
  pressBack,
  reloadApp,
  route,
  sees,
  sent,
  server,
  tap,
  type,
  until,
} from '~test/app'
import { next, picture } from '~test/phone'

/**
 * Counts one direction only, so answers from the other side don't disturb the expected lists.
 */
const saidTo = (_id: string) =>
  server.db.chatMessages.filter(({ from_uid, to_uid }) => from_uid === 'im101' && to_uid === _id)

const reads = () => sent('Backstage/Chat').filter(({ action }) => action === 'read').length

test('what was said arrives once, also when its answer was lost and it is sent again', async () => {
  await openApp('pagesChat/chat/index', { as: 101, query: { user_id: 'im123' } })
  await type('发消息', '明天几点到？')
  const before = reads()
  // The page reads every three seconds. Right after a reading there is time to set the fault and
  // press the button before the next one.
  await until(() => expect(reads()).toBeGreaterThan(before))
  // Both at once: the page's next reading would take the fault, and then the button.
  server.loses('Backstage/Chat')
  ;(await sees('发送')).click()
  ;(await sees('重新发送')).click()
  // The button goes once the line is sent or a reading brings back its `client_create_time`.
  await gone('重新发送')
  await sees('明天几点到？')

  await server.call(
    'Backstage/Chat',
    { action: 'send', message: { type: 'text', body: '九点半', to_uid: 'im101' } },
    123,
  )
  await sees('九点半')
  // One entry although it was sent twice: both sendings carry the same `client_create_time`.
  expect(saidTo('im123').map(({ body }) => body)).toEqual(['明天几点到？'])
})

test('a message that could not be sent is still there after leaving the chat, and after a reload', async () => {
  await openApp('pagesChat/conversations/index', { as: 101 })
  await tap('柚栈官方')
  await type('发消息', '在吗')
  // `sendMessage` reports a problem as a text and success as `undefined`, so this text marks the
  // line as failed.
  next(sendMessage, '网络连接失败，请稍后重试')
  await tap('发送')
  await sees('重新发送')
  await pressBack()
  await arrives('pagesChat/conversations/index')
  await tap('柚栈官方')
  await sees('重新发送')
  await type('发消息', '我想问')
  // Two things must outlive this: the failed line, and the text that was typed but not sent.
  await reloadApp()
  await tap('重新发送')
  await tap('发送')
  await until(() => expect(saidTo('im1').map(({ body }) => body)).toEqual(['在吗', '我想问']))
})

test('the goods asked about and a picture are sent as such', async () => {
  const goods = { Id: 60, Title: '阳山水蜜桃', Thumb: '/static/logo.png', ProductPrice: 68 }
  await openApp('pagesChat/chat/index', { as: 101, query: { user_id: 'im3', info: JSON.stringify(goods) } })
  await tap('发送商品')
  next(chooseFiles, [picture()])
  await tap('图片')
  await until(() => expect(saidTo('im3')).toHaveLength(2))
  const [card, photo] = saidTo('im3')
  // `goodsid` comes from the `Id` of the goods, and `shareid` is the user who sends the card.
  expect(card).toMatchObject({ type: 'shoplink', body: { goodsid: 60, title: '阳山水蜜桃', shareid: 101 } })
  expect(photo).toMatchObject({ type: 'image', body: expect.stringMatching(/uploads.*chat.*jpg$/) })
  document.querySelector<HTMLElement>('.history .picture')!.click()
  await sees('1 / 1')
  // Back closes the large picture and stays in the chat, where the card is tapped next.
  await pressBack()
  await gone('1 / 1')
  await tap('阳山水蜜桃')
  await arrives('pagesOrder/goods/goods')
})

test('whatever somebody sends breaks neither the chat nor the list of chats', async () => {
  const say = (type: string, body: unknown) =>
    server.call('Backstage/Chat', { action: 'send', message: { type, body, to_uid: 'im101' } }, 123)
  await openApp('pagesChat/chat/index', { as: 101, query: { user_id: 'im123' } })
  await sees('发送')
  say('shoplink', { title: '阳山水蜜桃', ProductPrice: 68, BuyLevels: '[null]' })
  // `String()` would throw on this body, since its `toString` is no function; `textOf` writes an
  // empty text for objects.
  say('image', { toString: 1 })
  say('text', '九点半')
  await sees('九点半')
  await sees('68')
  // `cardOf` drops the title because it is an object, so the summary is the label with nothing
  // after it.
  say('newslink', { title: { toString: 1 } })
  openPage('pagesChat/conversations/index')
  await sees('[文章]')
})

test('ticked friends go to the page that asked for them', async () => {
  await openApp('pagesChat/conversations/index', { as: 101 })
  // Not awaited here: the promise settles after the friends have been ticked and confirmed below.
  const people = pickedOn('pagesChat/contacts/index', { im: 1 }, 'selectlist')
  await tap('陈店长')
  await tap('完成(1)')
  expect(await people).toEqual([{ _id: 'im123' }])
})

test('a new group and a new friend are in the list that one steps back to', async () => {
  await openApp('pagesChat/groups/index', { as: 101 })
  await sees('柚友交流群')
  await tap('创建群聊')
  await type('请输入群名称', '周末烧烤')
  await tap('陈店长')
  await tap('创建群聊(1)')
  // One that comes too early was meant for the form.
  await until(() => pressBack().then(() => expect(route()).toBe('pagesChat/groups/index')))
  await sees('周末烧烤')

  await openApp('pagesChat/contacts/index', { as: 101 })
  await tap('添加好友和群')
  await type('昵称、手机号', '郑团长')
  await tap('搜索')
  // The anchors keep out longer texts such as `添加好友和群`, which contains the same characters.
  await tap(/^加好友$/)
  await arrives('pagesChat/chat/index')
  // Two steps back, because the search page lies between the chat and the contacts.
  await pressBack()
  await pressBack()
  await arrives('pagesChat/contacts/index')
  await sees('郑团长')
})
