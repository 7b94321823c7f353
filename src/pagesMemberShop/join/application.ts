// The merchant application's form: how it starts, what photos fill in, its checks, and the record that is sent.
import type { Takes } from '@/api'
import type { UserInfo } from '@/api/account'
import { MerchantType } from '@/api/merchant'
import { LicenceTerm, ShopKind, type Application, type ShopEnterInfo } from '@/api/onboarding'
import type { Card } from '@/components/forms/readCard'
import type { Check } from '@/rules/checks'
import { isMobile } from '@/rules/member'

/** In the picker's order. */
export const shopKinds = [
  { text: '小微商家', Type: ShopKind.micro, MerchType: MerchantType.online },
  { text: '电商入驻', Type: ShopKind.online, MerchType: MerchantType.online },
  { text: '微商入驻', Type: ShopKind.social, MerchType: MerchantType.social },
  { text: '直销入驻', Type: ShopKind.directSales, MerchType: MerchantType.directSales },
  { text: '实体入驻', Type: ShopKind.store, MerchType: MerchantType.store },
  { text: '厂家入驻', Type: ShopKind.factory, MerchType: MerchantType.factory },
]

const noKind = -1
export const kindOf = (Type: number) => shopKinds.find((kind) => kind.Type === Type)

/** The platform's end date for a document that doesn't expire. */
const noEnd = '2100年1月1日'

type Applicant = Pick<
  UserInfo,
  'RealName' | 'Mobile' | 'ShopName' | 'Avatar' | 'Province' | 'City' | 'Area' | 'Address'
>

/** The user record fills the form; whatever a stored application holds replaces that. */
export function startApplication(user: Applicant, stored?: ShopEnterInfo | null): Application {
  const start: Application = {
    Type: noKind,
    UserName: user.RealName,
    Cbtel: user.Mobile,
    IdentityStr: '',
    IdentityStart: '',
    IdentityEnd: '',
    Identityimgj: '',
    Identityimgb: '',
    ShopName: user.ShopName,
    ShopLogo: user.Avatar,
    Province: user.Province,
    City: user.City,
    Area: user.Area,
    CompanyAddress: user.Province ? user.Address : '',
    CompanyName: '',
    CreditCode: '',
    Bulicense: '',
    BulicenseStart: '',
    BulicenseEnd: '',
    Ctype: 0,
    OpeningPermit: '',
    AccountName: '',
    BankName: '',
    AccountNumber: '',
  }
  const held = Object.entries(stored ?? {}).filter(
    ([name, value]) => name in start && (value ?? '') !== '' && value !== 'null',
  )
  const application = { ...start, ...Object.fromEntries(held) }
  return { ...application, Type: Number(application.Type) }
}

type Texts = Partial<Record<string, string>>

/** "20360501" as "2036-05-01"; empty for any other text, such as "长期". */
const dayOf = (text = '') => (/^\d{8}$/.test(text) ? text.replace(/(.{4})(..)(..)/, '$1-$2-$3') : '')

/** The same for a typed date, which stays where it is written in another way; empty for a document without an end. */
export const expiryOf = (text = ''): string =>
  text.includes('长期') ? '' : dayOf(text.replace(/\D/g, '')) || text

/** Leaves out what could not be read, so that typed text stays. */
const legible = (fields: Partial<Application>): Partial<Application> =>
  Object.fromEntries(Object.entries(fields).filter(([, text]) => text))

interface Reading {
  /** Whether a reading with this many entries is of the right document and side. */
  accepts: (entries: number) => boolean
  /** Only what the photo tells: an empty date says that there is no end. */
  fields: (texts: Texts) => Partial<Application>
  /** Where it doesn't tell these, only what an earlier photo has told goes, as with the card's number. */
  dates: (keyof Application)[]
  /** The toast for another document. */
  wrong: string
}

export const readings: Record<Card, Reading> = {
  idFront: {
    accepts: (entries) => entries === 6,
    fields: (texts) => legible({ UserName: texts.姓名, IdentityStr: texts.公民身份号码 }),
    dates: [],
    wrong: '请上传身份证正面图',
  },
  idBack: {
    accepts: (entries) => entries === 3,
    fields: ({ 签发日期: since, 失效日期: until = '' }) => ({
      ...legible({ IdentityStart: dayOf(since), IdentityEnd: dayOf(until) }),
      ...(/^\D+$/.test(until) && { IdentityEnd: '' }), // "长期"
    }),
    dates: ['IdentityStart', 'IdentityEnd'],
    wrong: '请上传身份证反面图',
  },
  licence: {
    accepts: (entries) => entries > 0,
    fields: ({ 有效期: until, ...texts }) => ({
      ...legible({
        CompanyName: texts.单位名称,
        ShopName: texts.单位名称,
        CreditCode: texts.社会信用代码,
        UserName: texts.法人,
        CompanyAddress: texts.地址,
        BulicenseStart: texts.成立日期,
      }),
      ...(until && {
        Ctype: until === '无' ? LicenceTerm.unlimited : LicenceTerm.limited,
        BulicenseEnd: ['无', '年月日'].includes(until) ? '' : until,
      }),
    }),
    dates: ['BulicenseStart', 'BulicenseEnd', 'Ctype'],
    wrong: '识别失败,请上传高清执照图',
  },
}

export const applicationChecks = (form: Application, agreed: boolean): Check[] => [
  [!form.UserName, '请填写姓名'],
  [!kindOf(form.Type), '请选择店铺类型'],
  [!form.ShopName, '请填写店铺名称'],
  [!isMobile(form.Cbtel), '请输入正确的法人手机号'],
  [!form.Bulicense && form.Type !== ShopKind.micro, '请上传营业执照'],
  [!form.Identityimgb, '请上传身份证国徽面'],
  [!form.Identityimgj, '请上传身份证人头照'],
  [!agreed, '请勾选申请协议'],
]

export const applicationRecord = (
  form: Application,
  UserId: number,
  Radio: number | string,
): Takes<'ShopInfo/InsertMemberMerchInfo'> => ({
  ...form,
  UserId,
  Radio,
  MerchType: kindOf(form.Type)?.MerchType ?? MerchantType.online,
  Ctype: form.Ctype || 0,
  IdentityEnd: form.IdentityEnd || noEnd,
  BulicenseEnd: form.BulicenseEnd || noEnd,
  Iagree: 1,
  MainCategory: '',
})
