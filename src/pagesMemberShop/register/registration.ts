// What the steps of the registration hold, as the fields of the merchant application.
import { CompanyKind, LicenceTerm, ShopKind, type Application } from '@/api/onboarding'
import { expiryOf } from '../join/application'
import { readDraft } from './draft'
import { stacked } from './photos'
import { blankSettlement, needed, settlementAccounts, type Settlement } from './settlement'

/** An empty field says nothing. */
const filled = (fields: Partial<Application>): Partial<Application> =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => (value ?? '') !== ''))

/**
 * The account that takings go to, with the photos of all accounts that the step has asked for. The application has no fields
 * for a second account, so that one is named beside the branch.
 */
async function accountFields(draft: Settlement, kind: CompanyKind): Promise<Partial<Application>> {
  const { corporate, personal } = needed(draft, kind)
  const { bank, branch, number } = settlementAccounts[personal ? 'personal' : 'corporate']
  const photos = [personal ? draft.Settlebankpic : '', corporate ? draft.Acctlicensepic : '']
  const second =
    personal && corporate && [draft.P_AcctId, draft.P_PayBankName || draft.P_BankName].join(' ').trim()
  return {
    OpeningPermit: await stacked(photos.filter(Boolean)),
    BankName: draft[bank.name],
    AccountName: draft[branch.name] + (second ? `；对公账户：${second}` : ''),
    AccountNumber: draft[number],
  }
}

export async function registeredFields(kind: CompanyKind): Promise<Partial<Application>> {
  const basics = readDraft('oneStepModel', kind)
  const licence = kind === CompanyKind.micro ? undefined : readDraft('twoStepModel', kind)
  const person = readDraft('twoStepModel_c', kind)
  const settlement = readDraft('threeStepModel', kind)
  const until = expiryOf(licence?.CreditcodeExpire)
  const [Province, City, Area] = basics?.Region ?? []
  return filled({
    Type: kind === CompanyKind.micro ? ShopKind.micro : undefined,
    UserName: person?.Legal || basics?.ContactPerson,
    Cbtel: basics?.ContactPhone,
    ShopName: basics?.ShortName,
    Province,
    City,
    Area,
    CompanyAddress: basics?.Address,
    IdentityStr: person?.LegalidNo,
    IdentityEnd: expiryOf(person?.LegalidExpire),
    Identityimgj: person?.LegalidPicFront,
    Identityimgb: person?.LegalidPicBack,
    CompanyName: licence?.CorpbusName,
    CreditCode: licence?.Creditcode,
    Bulicense: licence?.CorpbusPic,
    Ctype: licence && (until ? LicenceTerm.limited : LicenceTerm.unlimited),
    BulicenseEnd: until,
    ...(settlement && (await accountFields({ ...blankSettlement([]), ...settlement }, kind))),
  })
}
