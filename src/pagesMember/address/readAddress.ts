// Finds name, mobile and address in a text that somebody pasted, in any order.
import { isMobile } from '@/rules/member'

export type ReadAddress = NonNullable<Awaited<ReturnType<typeof readAddress>>>

export async function readAddress(text: string) {
  const { ParseAddress } = await import('address-parse')
  // The parser takes a country code for a part of the number or of the name.
  const national = text.replace(/(\+|\b00)86[-\s]*(?=1)/, '')
  // It would also cut a mistyped mobile to 11 digits; kept whole, the form refuses it.
  const numbers = national.match(/\d+/g) ?? []
  const overlong = numbers.some(isMobile) ? '' : numbers.find((digits) => /^1[3-9]\d{10,}$/.test(digits))
  const found = new ParseAddress().parse(overlong ? national.replace(overlong, ' ') : national)[0]
  if (!found) return undefined
  // The parser shortens municipalities: "北京" lies in "北京市".
  const { province, city, name, details } = found
  // What is longer than a name belongs to the address: an estate, a company.
  const isName = name.length <= 4 || name.includes('·')
  return {
    RealName: isName ? name : '',
    Mobile: overlong || found.mobile || found.phone,
    Province: city === `${province}市` ? city : province,
    City: city,
    Area: found.area,
    Address: (isName ? details : `${details} ${name}`).trim(),
  }
}
