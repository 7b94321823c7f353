/*
 * Checks the application form's rules without a page: starting from a stored record, the order of
 * the checks, and how photo readings end up in the sent record. The cases are small changes laid
 * over one shared application that passes the checks.
 */
import { expect, test } from 'vitest'
import { firstProblem } from '@/rules/checks'
import { nobody } from '@/rules/nobody'
import { applicationChecks, applicationRecord, readings, startApplication } from './application'

const complete = startApplication(
  { ...nobody, RealName: '林小柚', Mobile: '13900000101', ShopName: '林记' },
  {
    Type: 0,
    Identityimgj: 'front',
    Identityimgb: 'back',
    OpeningPermit: 'null',
    ShopName: null,
    IdentityStart: '2006-05-01',
    IdentityEnd: '2026-05-01',
    BulicenseStart: '2001年03月08日',
    BulicenseEnd: '2021年03月08日',
  },
)

test('a stored application fills only what it holds', () => {
  // Type 0 counts as held, since nothing but null, an empty text and the text "null" is dropped.
  // The null shop name therefore gives way to the user's.
  expect(complete).toMatchObject({ Type: 0, ShopName: '林记', OpeningPermit: '' })
})

// The first failing check wins, so with both photos gone the 国徽面 one is named. Type 8 needs a
// licence, which the shared application of type 0 does without.
test.each([
  [{}, undefined],
  [{ Type: -1 }, '请选择店铺类型'],
  [{ Type: 5 }, '请选择店铺类型'],
  [{ Cbtel: '12900000101' }, '请输入正确的法人手机号'],
  [{ Type: 8 }, '请上传营业执照'],
  [{ Identityimgj: '', Identityimgb: '' }, '请上传身份证国徽面'],
])('%o stops at %s', (change, text) => {
  expect(firstProblem(applicationChecks({ ...complete, ...change }, true))?.[1]).toBe(text)
})

// A reading without digits empties the end date, and the record then gets the platform's endless
// one. "2036" is neither eight digits nor free of digits, so the earlier date stays.
test.each([
  [
    'idBack',
    { 签发日期: '20160501', 失效日期: '20360501' },
    { IdentityStart: '2016-05-01', IdentityEnd: '2036-05-01' },
  ],
  ['idBack', { 失效日期: '长期' }, { IdentityStart: '2006-05-01', IdentityEnd: '2100年1月1日' }],
  ['idBack', { 签发日期: '20160501', 失效日期: '2036' }, { IdentityEnd: '2026-05-01' }],
  ['licence', {}, { BulicenseStart: '2001年03月08日', BulicenseEnd: '2021年03月08日' }],
  ['licence', { 有效期: '无' }, { Ctype: '1', BulicenseEnd: '2100年1月1日', UserName: '林小柚' }],
  ['licence', { 有效期: '年月日' }, { Ctype: '0', BulicenseEnd: '2100年1月1日' }],
  ['licence', { 有效期: '2040年01月01日' }, { Ctype: '0', BulicenseEnd: '2040年01月01日' }],
] as const)('%s %o is sent as %o', (card, texts, sent) => {
  expect(applicationRecord({ ...complete, ...readings[card].fields(texts) }, 101, 0)).toMatchObject(sent)
})
