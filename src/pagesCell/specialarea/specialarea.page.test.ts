import { expect, test } from 'vitest'
import { openApp, sees, sent, tap, until } from '~test/app'

test('a zone that would end before it starts is not saved', async () => {
  await openApp('pagesCell/specialarea/specialarea', {
    as: 1,
    before: (db) => Object.assign(db.zones[0] ?? {}, { ZhongjitimeEnd: '09:10' }),
  })
  await tap('确定保存')
  await sees('中级专场结束时间必须晚于开始时间')
  await tap('中级专场：', 1)
  await tap('确定保存')
  await until(() => expect(sent('StoreInfo/ZhuanquSet')).toHaveLength(1))
})
