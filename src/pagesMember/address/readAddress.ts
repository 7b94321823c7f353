// Finds name, mobile and address in a text that somebody pasted, in any order.

export type ReadAddress = NonNullable<Awaited<ReturnType<typeof readAddress>>>

export async function readAddress(text: string) {
  const { ParseAddress } = await import('address-parse')
  // The parser takes a country code for a part of the number or of the name.
  const found = new ParseAddress().parse(text.replace(/(\+|\b00)86[-\s]*(?=1)/, ''))[0]
  if (!found) return undefined
  // The parser shortens municipalities: "北京" lies in "北京市".
  const { province, city, name, details } = found
  // What is longer than a name belongs to the address: an estate, a company.
  const isName = name.length <= 4 || name.includes('·')
  return {
    RealName: isName ? name : '',
    Mobile: found.mobile || found.phone,
    Province: city === `${province}市` ? city : province,
    City: city,
    Area: found.area,
    Address: (isName ? details : `${details} ${name}`).trim(),
  }
}
