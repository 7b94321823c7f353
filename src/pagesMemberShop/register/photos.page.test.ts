/*
 * Takes photos in the registration's steps and in the application, and checks which fields they
 * change and which stay as typed. Most tests open a page on a stored draft, prepare the
 * recognition's answer, tap the upload and then poll the store or look at the inputs. A draft's
 * key is its step followed by the company kind, as in `twoStepModel2`. The first test looks at the
 * picture that is sent, the last one at a draft whose user has changed.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { useCardReader } from '@/components/forms/readCard'
import { chooseFiles } from '@/phone/camera'
import { uploadFile } from '@/phone/files'
import { restartApp as reloadPage } from '@/phone/device'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { openApp, restartApp, sees, server, storedUnder, tap, type, until } from '~test/app'
import { calls, next, picture } from '~test/phone'
import { gateway, recognise } from './photos'

test('whoever reads a card gets its photo drawn anew, without what the camera wrote into the file', async () => {
  await openApp('pages/index/index', { as: 101 })
  const fetched = vi.spyOn(globalThis, 'fetch')
  onTestFinished(() => fetched.mockRestore())

  await useCardReader()('idFront', picture())
  // Requests with another kind of body add nothing, so the single entry expected below also proves
  // that the picture went out once.
  const forms = fetched.mock.calls.flatMap(([, init]) =>
    init?.body instanceof URLSearchParams ? init.body.get('image') : [],
  )
  expect(forms).toEqual([expect.stringMatching(/^\/9j\//)]) // a JPEG begins like this

  // With a key in place `recognise` skips the gateway's sign-in and goes straight to the upload.
  gateway.aiBaiduSessionKey = 'key'
  next(uploadFile, '{}')
  await recognise('bankcard', picture())
  expect(calls(uploadFile)).toMatchObject([[expect.anything(), { image: { type: 'image/jpeg' } }, {}]])
})

/** Takes a photo on which these texts can be read. */
async function photograph(name: string, texts: Record<string, string>) {
  gateway.aiBaiduSessionKey = 'key'
  globalData.isIOS = true // no permission prompt
  next(chooseFiles, [picture()])
  // The gateway's shape: each label holds an object with its `words`.
  const words_result = Object.fromEntries(Object.entries(texts).map(([label, words]) => [label, { words }]))
  next(uploadFile, JSON.stringify({ words_result }))
  await tap(RegExp(`^上传${name}$`), name === '营业执照' ? 1 : 0) // below a heading of the same text
}

// The first photo tells only the code, so the typed name stays. The second tells only the name:
// the code 92 still equals what the draft's `filled` remembers from the first photo, so it is
// emptied and not left beside another company's name.
test('a photo that was read in part takes back what an earlier one has told, and nothing that was typed', async () => {
  const step = 'pagesMemberShop/register/businesslicense'
  const typed = { CorpbusName: '林记馄饨', Creditcode: '', CreditcodeExpire: '', CorpbusPic: '' }
  await openApp(step, { as: 101, query: { Comproperty: 2 }, stored: { twoStepModel2: typed } })
  const holds = (fields: object) => until(() => expect(storedUnder('twoStepModel2')).toMatchObject(fields))
  await photograph('营业执照', { 社会信用代码: '92' })
  await holds({ CorpbusName: '林记馄饨', Creditcode: '92' })

  // The restart shows that `filled` is stored with the draft; kept in memory only, it would no
  // longer mark 92 as read from a photo.
  await restartApp(step, { Comproperty: 2 })
  await tap('删除营业执照')
  await tap('确认')
  await photograph('营业执照', { 单位名称: '柚子公司' })
  await holds({ CorpbusName: '柚子公司', Creditcode: '' })
})

test('an ID card of which only the number could be read leaves the rest as it was typed', async () => {
  const typed = { Legal: '林小柚', Sex: 2, LegalidNo: '', Personaddr: '梁溪路28号' }
  await openApp('pagesMemberShop/register/nobusinesslicense', {
    as: 101,
    query: { Comproperty: 3 },
    stored: { twoStepModel_c3: typed },
  })
  await photograph('身份证正面', { 公民身份号码: '320211199003074525' })
  const draft = { ...typed, LegalidNo: '320211199003074525' }
  await until(() => expect(storedUnder('twoStepModel_c3')).toMatchObject(draft))
})

// The form starts from the registration's draft. The photo replaces the code 91 by 92, and the
// name, of which it tells nothing, stays.
test('the application, too, keeps what the registration has asked for when its licence photo tells only a part', async () => {
  const typed = { CorpbusName: '林记馄饨', Creditcode: '91', CreditcodeExpire: '长期有效', CorpbusPic: '' }
  await openApp('pagesMemberShop/join/index', {
    as: 101,
    query: { Comproperty: 2 },
    stored: { twoStepModel2: typed },
  })
  globalData.isIOS = true // no permission prompt
  next(chooseFiles, [picture()])
  const words_result = { 社会信用代码: { words: '92' } }
  // On this page the recognition is answered by the server, not through `uploadFile` as in
  // `photograph`.
  server.answers('ocr/rest/2.0/ocr/v1/business_license', JSON.stringify({ words_result }))
  await tap('添加图片', 2)
  await sees('企业名称')
  const asked = ['企业名称', '信用代码'].map((name) => page.getByPlaceholder(`请输入${name}`).element())
  expect(asked).toMatchObject([{ value: '林记馄饨' }, { value: '92' }])
})

test('a step that is still open when another tab changes the user leaves him nothing', async () => {
  await openApp('pagesMemberShop/register/nobusinesslicense', { as: 101, query: { Comproperty: 3 } })
  await type('识别证件或手动输入', '林小柚')
  // Proves that typing does reach the store while the user is the same; without this, the null at
  // the end would say little.
  await until(() => expect(storedUnder('twoStepModel_c3')).toMatchObject({ Legal: '林小柚' }))
  // The other tab has removed the draft; this one is slow to close.
  next(reloadPage, undefined)
  localStorage.removeItem('twoStepModel_c3')
  localStorage.setItem(config.UserInfo, JSON.stringify({ ...server.user(123) }))
  // A browser sends this event only to the other tabs, never to the one that wrote, so the test
  // has to dispatch it itself.
  dispatchEvent(new StorageEvent('storage', { key: config.UserInfo }))
  await type('识别证件或手动输入', '林大柚')
  // `useDraft` compares the session's user with the one it started under, so the new name isn't
  // written for user 123.
  expect(storedUnder('twoStepModel_c3')).toBeNull()
})
