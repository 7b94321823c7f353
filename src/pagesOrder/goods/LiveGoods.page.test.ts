/*
 * Adds a goods to the live rooms through the form on its page, then checks the record, the link
 * and the uploaded cover on the test server. The second test lets the upload fail once and expects
 * that nothing is added until the host confirms again.
 */
import { expect, test } from 'vitest'
import { uploadFile } from '@/phone/files'
import { openApp, sees, sent, server, tap, type } from '~test/app'
import { calls, next } from '~test/phone'

const host = 1
const Id = 1041 // has its own exchange flag

async function openForm() {
  await openApp('pagesOrder/goods/goods', { as: host, query: { id: Id } })
  await tap('添加直播商品')
  await type('请输入商品名称', '智能手环')
}

test('a host puts the goods into the live rooms with a square cover', async () => {
  await openForm()
  await tap('价格区间')
  await type('最低价', '99')
  await type('最高价', '139.5')
  await tap('确定')
  await sees('商品添加成功')

  const [offer] = server.db.liveGoods
  expect(offer).toMatchObject({ UserId: host, name: '智能手环', priceType: 2, price: 99, price2: 139.5 })
  expect(offer?.url).toBe(`pagesOrder/goods/goods?id=${Id}&ism=0&shareid=${host}`)
  const { file } = server.db.uploads[`live/${offer?.goodsimg}`]!
  // Decoding the stored file proves that it is an image of 300 by 300, which its type alone
  // wouldn't.
  const { width, height } = await createImageBitmap(file)
  expect([file.type, width, height]).toEqual(['image/jpeg', 300, 300])
})

test('without a cover nothing is added, and the form keeps what was typed', async () => {
  await openForm()
  // Just the first upload gets this answer; the retry goes through, which makes two calls.
  next(uploadFile, undefined)
  await tap('确定')
  await sees('封面上传失败，请重试')
  expect(sent('WeChatWeb/addgoods')).toHaveLength(0)
  await tap('确定')
  await sees('商品添加成功')
  expect(calls(uploadFile)).toHaveLength(2)
  expect(server.db.liveGoods).toMatchObject([{ name: '智能手环', price: 139 }])
})
