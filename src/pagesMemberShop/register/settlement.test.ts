/*
 * Checks which message a settlement draft meets first, by company kind and account type. Each row
 * lays its fields over the blank draft, which settles into a personal account, so the order of the
 * checks decides the text.
 */
import { expect, test } from 'vitest'
import { firstProblem } from '@/rules/checks'
import { blankSettlement, settlementChecks } from './settlement'

/**
 * Enough for kind 3; kind 1 also needs the corporate permit and number.
 */
const personal = { Settlebankpic: 'card', AcctId: '6222', BankName: '银行', PayBankName: '支行' }

test.each([
  [3, personal, undefined],
  [2, { ...personal, PayBankName: '' }, '请选择开户支行'],
  [1, personal, '请上传开户许可证'],
  [1, { ...personal, Acctlicensepic: 'permit' }, '请输入公司对公账户'],
  [1, { ...personal, Acctlicensepic: 'permit', P_AcctId: '1' }, undefined],
  [2, { ...personal, Acctlicensepic: 'permit', AcctType: 0 }, '请选择开户银行'],
] as const)('kind %i with %o stops at %s', (kind, filled, text) => {
  expect(firstProblem(settlementChecks({ ...blankSettlement([]), ...filled }, kind))?.[1]).toBe(text)
})
