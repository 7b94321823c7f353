// Finds name, mobile and address in a text that somebody pasted, in any order.

export type ReadAddress = NonNullable<Awaited<ReturnType<typeof readAddress>>>

export async function readAddress(text: string) {
  const { ParseAddress } = await import('address-parse')
  const found = new ParseAddress().parse(text)[0]
  if (!found) return undefined
  // The parser shortens municipalities: "北京" lies in "北京市".
  const { province, city } = found
  return {
    RealName: found.name.slice(0, 4),
    Mobile: found.mobile || found.phone,
    Province: city === `${province}市` ? city : province,
    City: city,
    Area: found.area,
    Address: found.details,
  }
}
