/*
 * Works the zone form like a user against the test server, then checks the texts on the screen,
 * the requests sent or the zones stored. Two tests save or open zones under ordinary answers. The
 * other two spoil the reading of the zones, before the page opens or just before the save, and
 * expect the stored record to survive.
 */
import { expect, test } from 'vitest'
import { openPage } from '@/framework/navigation'
import { openApp, sees, sent, server, tap, until } from '~test/app'

test('the server judges the zones: what it refuses stays to be mended', async () => {
  await openApp('pagesCell/specialarea/specialarea', {
    as: 1,
    // Set before the page opens, so the form loads the early end and the first save carries it.
    before: (db) => Object.assign(db.zones[0] ?? {}, { ZhongjitimeEnd: '09:10' }),
  })
  await tap('确定保存')
  await sees('中级专场的结束时间必须晚于开始时间')
  await tap('中级专场：', 1)
  await tap('确定保存')
  await sees('修改成功')
  // Two requests prove that the refusal came from the server and not from a check in the form.
  // Note the spelling: `Iszhonji` in the request, `Iszhongji` in the stored zone.
  await until(() => expect(sent('StoreInfo/ZhuanquSet')).toMatchObject([{ Iszhonji: 1 }, { Iszhonji: 0 }]))
})

test('a merchant without zones opens them', async () => {
  await openApp('pagesCell/specialarea/specialarea', { as: 900 })
  await tap('初级专场：', 1)
  await sees('初级开始时间：')
})

test('zones that the server has kept back are not overwritten by the empty form', async () => {
  await openApp('pagesCell/mine/paylist', { as: 1 })
  // The app starts on another page so that this answer is in place before the zones are first
  // read.
  server.answers('StoreInfo/GetZhuanquInfo', '{"Result":false,"Info":""}')
  openPage('pagesCell/specialarea/specialarea')
  await tap('初级专场：', 1)
  await tap('确定保存')
  await sees('修改成功')
  expect(server.db.zones).toMatchObject([{ Chujititle: '100元专区', Iszhongji: 1, Gaojiyyprice: 50 }])
})

test('defaults that come in place of the zones at the save replace none of them', async () => {
  await openApp('pagesCell/specialarea/specialarea', { as: 1 })
  // Waits until the real zones are in the form; the defaults set below then meet the save, not the
  // first reading.
  await sees('初级开始时间：')
  const nothing = { Id: 0, Ischuji: 0, Chujititle: '', Chujixgnum: 0 }
  server.answers(
    'StoreInfo/GetZhuanquInfo',
    JSON.stringify({ Result: false, Info: '', ZhuanquInfo: nothing }),
  )
  await tap('确定保存')
  await sees('修改成功')
  expect(server.db.zones).toMatchObject([{ Ischuji: 1, Chujititle: '100元专区', Chujixgnum: 3 }])
})
