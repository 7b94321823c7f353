// The three receiving accounts, as their overview and their editor show them.
import { computed } from 'vue'
import { ReceivingKind, type ReceivingText } from '@/api/receivingAccounts'
import { useLoad } from '@/components/base/load'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

interface Account {
  name: string
  mark: string
  number: ReceivingText
  holder: ReceivingText
  /** The field of the receiving code's picture, and its placeholder. */
  code?: { field: ReceivingText; placeholder: string }
  rows: [label: string, placeholder: string, field: ReceivingText, keyboard?: 'numeric'][]
}

const picture = (name: string) => `/static/yoshop/cell/${name}.png`

export const receivingAccounts: Record<ReceivingKind, Account> = {
  [ReceivingKind.alipay]: {
    name: '支付宝',
    mark: picture('zfb'),
    number: 'ZfbZhanghao',
    holder: 'ZfbName',
    code: { field: 'ZfbImg', placeholder: picture('upzfb') },
    rows: [
      ['姓名', '请输入支付宝姓名', 'ZfbName'],
      ['支付宝账号', '请输入支付宝账号', 'ZfbZhanghao'],
      ['手机号', '请输入支付宝对应手机号', 'ZfbMobile', 'numeric'],
    ],
  },
  [ReceivingKind.weixin]: {
    name: '微信',
    mark: picture('wx'),
    number: 'WxZhanghao',
    holder: 'WxName',
    code: { field: 'WxImg', placeholder: picture('upwx') },
    rows: [
      ['姓名', '请输入微信昵称', 'WxName'],
      ['微信账号', '请输入微信账号', 'WxZhanghao'],
      ['手机号', '请输入微信对应手机号', 'WxMobile', 'numeric'],
    ],
  },
  [ReceivingKind.bank]: {
    name: '银行卡',
    mark: picture('yl'),
    number: 'BankCard',
    holder: 'BankKhm',
    rows: [
      ['开户行', '请输入开户行名称', 'BankKhh'],
      ['开户人', '请输入开户人姓名', 'BankKhm'],
      ['银行卡号', '请输入银行卡卡号', 'BankCard', 'numeric'],
      ['手机号', '请输入手机号', 'BankMobile', 'numeric'],
    ],
  },
}

/**
 * A refusal leaves the pages usable, under a `RetryCard`: a member without accounts must be able to add the first. Once usable
 * they stay so while they ask again.
 */
export function useReceivingAccounts() {
  const load = useLoad(() => postUrl('StoreInfo/GetCellpaybankInfo', { UserId: session.user.Id }))
  const accounts = computed<typeof load.data>((shown) => load.data ?? (load.refused ? {} : shown))
  return { load, accounts }
}
