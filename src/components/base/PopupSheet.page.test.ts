/*
 * Checks how an open sheet shares the browser's history with what lies beneath it: a step back is
 * used up by the sheet before it reaches the page or leaves the app. One test runs on a page above
 * the home tab, the other on the tab itself.
 */
import { expect, test } from 'vitest'
import { showNone } from '@/framework/toast'
import {
  arrives,
  gone,
  openApp,
  pressBack,
  pressForward,
  reloadApp,
  route,
  sees,
  tap,
  type,
  until,
} from '~test/app'

test('in a page, a step back closes the sheet and nothing else', async () => {
  await openApp('pagesMemberShop/join/index', { as: 101, query: { tshop: 1 } })
  await type('请输入店铺名称', '林记')
  await tap('请选择店铺类型')
  const sheet = (await sees('确认')).closest('[role=dialog]')!
  expect(sheet.getAttribute('aria-label')).toBe('店铺类型')
  await expect.poll(() => sheet.contains(document.activeElement)).toBe(true)
  // A toast covers nothing of it.
  showNone('还没有保存')
  const edge = (selector: string) => document.querySelector(selector)?.getBoundingClientRect()
  await until(() => expect(edge('.toast')!.bottom).toBeLessThan(edge('[role=dialog]')!.top))

  await pressBack()
  await gone('确认')
  expect(route()).toBe('pagesMemberShop/join/index')
  // The typed name is still there, so the page was not built anew.
  expect(document.querySelector<HTMLInputElement>('[placeholder=请输入店铺名称]')?.value).toBe('林记')
  await pressBack()
  await arrives('pages/index/index')
})

test('on a tab, a step back closes the sheet, and only the next one leaves the app', async () => {
  // The state of the first entry is the mark by which the last line knows that the app has been
  // left.
  history.pushState('before the app', '')
  history.pushState(null, '')
  await openApp('pages/index/index', { as: 101 })

  await tap('更多')
  await sees('发起群聊')
  await pressBack()
  await gone('发起群聊')

  // It opens a page and closes by itself.
  await tap('更多')
  await tap('发起群聊')
  await arrives('pagesChat/newGroup/index')
  await pressBack()
  await arrives('pages/index/index')

  await tap('更多')
  await sees('发起群聊')
  await reloadApp()
  await gone('发起群聊')

  await tap('更多')
  await tap('AI助理')
  await gone('发起群聊')
  // The closed sheet has left one entry ahead, marked `spare`. A single step back from it must
  // already leave the app.
  expect(await pressForward()).toMatchObject({ spare: true })
  expect(await pressBack()).toBe('before the app')
})
