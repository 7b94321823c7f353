// The bank directory: a few banks, each with the same branches in every city.
import type { BankEntry } from '@/api/onboarding'

/**
 * Integer-like keys are enumerated in ascending order, so the list is sorted by code, and each
 * Value is a string.
 */
export const banks: BankEntry[] = Object.entries({
  102: '中国工商银行',
  103: '中国农业银行',
  104: '中国银行',
  105: '中国建设银行',
  301: '交通银行',
  302: '中信银行',
  305: '中国民生银行',
  307: '平安银行',
  308: '招商银行',
  309: '兴业银行',
  403: '中国邮政储蓄银行',
}).map(([Value, Text]) => ({ Text, Value }))

/**
 * The position makes the branch code, so a new name belongs at the end.
 */
const branchNames = ['分行营业部', '人民路支行', '中山路支行', '高新区支行', '城南支行']

export function branches(query: URLSearchParams): BankEntry[] {
  const bank = banks.find(({ Text }) => Text === query.get('bankName'))
  const city = query.get('city')
  if (!bank || !city) return []
  // The second branch of bank 102 gets 102 followed by 000000002, twelve digits. The city does not
  // enter the code.
  return branchNames.map((name, index) => ({
    Text: bank.Text + city + name,
    Value: bank.Value + String(index + 1).padStart(9, '0'),
  }))
}
