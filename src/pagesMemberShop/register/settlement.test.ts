import { expect, test } from 'vitest'
import { firstProblem } from '@/rules/checks'
import { blankSettlement, settlementChecks } from './settlement'

const personal = { Settlebankpic: 'card', AcctId: '6222', BankName: '银行', PayBankName: '支行' }

test.each([
  [3, personal, undefined],
  [2, { ...personal, PayBankName: '' }, '请选择开户支行'],
  [3, { ...personal, AcctId: '' }, '请输入银行卡号'],
  [1, personal, '请上传开户许可证'],
  [1, { ...personal, Acctlicensepic: 'permit' }, undefined],
  [2, { ...personal, Acctlicensepic: 'permit', AcctType: 0 }, '请输入对公账号'],
  [2, { Acctlicensepic: 'permit', AcctType: 0, P_AcctId: '1' }, '请选择开户银行'],
] as const)('kind %i with %o stops at %s', (kind, filled, text) => {
  expect(firstProblem(settlementChecks({ ...blankSettlement([]), ...filled }, kind))?.[1]).toBe(text)
})
