// The settlement step's draft, and what it must hold for each company kind and account type.
import { CompanyKind } from '@/api/onboarding'
import type { Check } from '@/rules/checks'

const AccountType = { corporate: 0, personal: 1 }

/** Fields with "P_" belong to the corporate account. A photo has an id once it is uploaded. */
export const blankSettlement = (Region: string[]) => ({
  AcctType: AccountType.personal,
  AcctId: '',
  BankName: '',
  BankCode: '',
  PayBankName: '',
  CnapsNo: '',
  Region,
  Settlebankpic: '',
  SettlebankpicId: '',
  P_AcctId: '',
  P_BankName: '',
  P_BankCode: '',
  P_PayBankName: '',
  P_CnapsNo: '',
  P_Region: Region,
  Acctlicensepic: '',
  AcctlicensepicId: '',
  AreaCode: '',
})
export type Settlement = ReturnType<typeof blankSettlement>

/** For each account: the draft's fields, and the storage keys under which the list pages leave their picks. */
export const settlementAccounts = {
  corporate: {
    photo: 'Acctlicensepic',
    number: 'P_AcctId',
    region: 'P_Region',
    bank: { key: 'p_bank', name: 'P_BankName', code: 'P_BankCode' },
    branch: { key: 'p_paybank', name: 'P_PayBankName', code: 'P_CnapsNo' },
  },
  personal: {
    photo: 'Settlebankpic',
    number: 'AcctId',
    region: 'Region',
    bank: { key: 'bank', name: 'BankName', code: 'BankCode' },
    branch: { key: 'paybank', name: 'PayBankName', code: 'CnapsNo' },
  },
} as const
export type SettlementAccount = (typeof settlementAccounts)[keyof typeof settlementAccounts]

/** An individual business gives its corporate account whichever one it settles into. */
export const needed = ({ AcctType }: Settlement, kind: CompanyKind) => ({
  corporate: AcctType === AccountType.corporate || kind === CompanyKind.individual,
  personal: AcctType === AccountType.personal,
})

export function settlementChecks(draft: Settlement, kind: CompanyKind): Check[] {
  const { corporate, personal } = needed(draft, kind)
  const { bank, branch } = personal ? settlementAccounts.personal : settlementAccounts.corporate
  return [
    [corporate && !draft.Acctlicensepic, '请上传开户许可证'],
    [kind === CompanyKind.individual && !draft.P_AcctId, '请输入公司对公账户'],
    [personal && !draft.Settlebankpic, '请上传银行卡'],
    [!draft[bank.name], '请选择开户银行'],
    [!draft[branch.name], '请选择开户支行'],
  ]
}
