import { expect, test } from 'vitest'
import { openApp, sees, sent, tap, until } from '~test/app'

test('the server judges the zones: what it refuses stays to be mended', async () => {
  await openApp('pagesCell/specialarea/specialarea', {
    as: 1,
    before: (db) => Object.assign(db.zones[0] ?? {}, { ZhongjitimeEnd: '09:10' }),
  })
  await tap('确定保存')
  await sees('中级专场的结束时间必须晚于开始时间')
  await tap('中级专场：', 1)
  await tap('确定保存')
  await sees('修改成功')
  await until(() => expect(sent('StoreInfo/ZhuanquSet')).toMatchObject([{ Iszhonji: 1 }, { Iszhonji: 0 }]))
})

test('a merchant without zones opens them', async () => {
  await openApp('pagesCell/specialarea/specialarea', { as: 900 })
  await tap('初级专场：', 1)
  await sees('初级开始时间：')
})
