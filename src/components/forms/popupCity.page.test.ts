/*
 * Opens the region dialog straight from `pickRegion` over a plain page and checks what its promise
 * resolves with. The last test follows the tree of regions between the device's store and the
 * server.
 */
import { expect, test } from 'vitest'
import { goBack } from '@/framework/navigation'
import { arrives, gone, openApp, pressBack, sees, sent, server, storedUnder, tap, until } from '~test/app'
import { pickRegion } from '@/components/dialogs'

const open = (stored = {}) => openApp('pagesMember/member/agreement', { query: { id: 2161 }, stored })
const lake = { province: '江苏省', city: '无锡市', town: '滨湖区' }

test('only a complete choice is taken, and an incomplete one stays as it is', async () => {
  await open()
  const region = pickRegion(lake)
  const chosen = await sees('滨湖区')
  expect(chosen.ariaSelected).toBe('true')
  await tap('浙江省')
  // Another province drops the city and district chosen under the old one, so 杭州市 alone is still
  // incomplete.
  await gone('滨湖区')
  await tap('杭州市')
  await tap('确定')
  await sees('请选择省市区后点击确定')
  await tap('西湖区')
  await tap('确定')
  expect(await region).toEqual({ province: '浙江省', city: '杭州市', town: '西湖区' })
})

test('leaving answers nothing, also after a complete choice', async () => {
  await open()
  const cancelled = pickRegion(lake)
  await tap('取消')
  expect(await cancelled).toBeUndefined()

  const left = pickRegion(lake)
  await sees('滨湖区')
  await pressBack()
  expect(await left).toBeUndefined()
  await arrives('pagesMember/member/agreement')
  goBack()
})

test('a broken tree is dropped and asked for again, a good one is kept for good', async () => {
  await open({ lotusAddressJson: '[{"name":"江苏' })
  server.refuses('zadadoz/getcity', '系统繁忙')
  void pickRegion()
  await tap('地区没有加载出来，点击重试')
  await sees('江苏省')
  await tap('取消')
  expect(storedUnder('lotusAddressJson')).toContain('滨湖区')

  void pickRegion()
  await sees('江苏省')
  // The refused call and its retry make two; the second dialog adds none, because it reads the
  // stored tree.
  await until(() => expect(sent('zadadoz/getcity')).toHaveLength(2))
})
