import { expect, onTestFinished, test, vi } from 'vitest'
import { useCardReader } from '@/components/forms/readCard'
import { chooseFiles } from '@/phone/camera'
import { uploadFile } from '@/phone/files'
import { globalData } from '@/utils/globalData'
import { openApp, storedUnder, tap, until } from '~test/app'
import { calls, next, picture } from '~test/phone'
import { gateway, recognise } from './photos'

test('whoever reads a card gets its photo drawn anew, without what the camera wrote into the file', async () => {
  await openApp('pages/index/index', { as: 101 })
  const fetched = vi.spyOn(globalThis, 'fetch')
  onTestFinished(() => fetched.mockRestore())

  await useCardReader()('idFront', picture())
  const forms = fetched.mock.calls.flatMap(([, init]) =>
    init?.body instanceof URLSearchParams ? init.body.get('image') : [],
  )
  expect(forms).toEqual([expect.stringMatching(/^\/9j\//)]) // a JPEG begins like this

  gateway.aiBaiduSessionKey = 'key'
  next(uploadFile, '{}')
  await recognise('bankcard', picture())
  expect(calls(uploadFile)).toMatchObject([[expect.anything(), { image: { type: 'image/jpeg' } }, {}]])
})

test('a new licence photo brings its own company', async () => {
  const former = { CorpbusName: '旧公司', Creditcode: '91', CreditcodeExpire: '长期有效', CorpbusPic: '' }
  await openApp('pagesMemberShop/register/businesslicense', {
    as: 101,
    query: { Comproperty: 2 },
    stored: { twoStepModel2: former },
  })
  gateway.aiBaiduSessionKey = 'key'
  globalData.isIOS = true // no permission prompt
  next(chooseFiles, [picture()])
  next(uploadFile, JSON.stringify({ words_result: { 社会信用代码: { words: '92' } } }))
  await tap('上传营业执照', 1)
  await until(() => expect(storedUnder('twoStepModel2')).toMatchObject({ CorpbusName: '', Creditcode: '92' }))
})
