// Finds name, mobile and address in a text that somebody pasted, in any order, with or without labels.

export type PostalAddress = NonNullable<Awaited<ReturnType<typeof readPostalAddress>>>

/** What other apps write before each part. Within a word it is no label: "电话大楼" is a house. */
const person = '(?:收货|收件|寄件|发件|联系)人'
const nameLabel = `(?:${person})?姓名|${person}`
const regionLabel = '所在地区|所在地|地区|省市区|省份|城市|区县|街道'
const otherLabel = `(?:${person}|联系)?(?:手机号码|手机号|手机|电话号码|电话|方式)|(?:收货|收件|寄件|发件|邮寄|联系|详细)?地址|邮政编码|邮编`
const whole = (label: string) => RegExp(`^(?:${label})$`)
const beforeColon = RegExp(`(${nameLabel}|${regionLabel}|${otherLabel})\\s*:`, 'g')

/** "王小丫 收", "(王小丫收)" */
const signedFor = /(?:^|[\s,;(])\(?([\u4e00-\u9fff·]{2,6})\s*\(?收\)?(?=[\s,;]|$)/g

/** The word after the label of a name, and all the others: those of the region come first. */
function sortWords(text: string) {
  const names: string[] = []
  const region: string[] = []
  const rest: string[] = []
  let into = rest
  const spaced = text
    .replace(/([姓电手地])\s+([名话机址])/g, '$1$2')
    .replace(/([收联])\s+([货件系])\s+人/g, '$1$2人')
    .replace(signedFor, ' 收货人 $1 ')
    .replace(beforeColon, ' $1 ')
  for (const word of spaced.split(/[\s,;。、:【】]+/).filter(Boolean)) {
    if (whole(nameLabel).test(word)) into = names
    else if (whole(regionLabel).test(word)) into = region
    else if (whole(otherLabel).test(word)) into = rest
    else {
      into.push(word)
      if (into === names) into = rest
    }
  }
  return { given: names[0], words: [...region, ...rest] }
}

/** A mistyped one with too many digits is kept whole, so that the form refuses it. */
const mobile = /(?:(?:\+|\b00)?86[-\s]*)?(1[3-9]\d[-\s]?\d{4}[-\s]?\d{4,})/

export async function readPostalAddress(text: string) {
  const { ParseAddress } = await import('address-parse')
  ParseAddress.ExcludeKeys = [] // its own labels, which it also cuts out of words
  const plain = text.normalize('NFKC') // full-width digits, colons and brackets
  const Mobile = plain.match(mobile)?.[1]?.replace(/\D/g, '')
  const { given, words } = sortWords(plain.replace(mobile, ' ').replace(/\(\s*\)/g, ' '))
  // The parser looks for a name between blanks.
  const found = new ParseAddress().parse(words.join(given ? '\u3000' : ' '))[0]
  if (!found) return undefined
  // The parser shortens municipalities: "北京" lies in "北京市".
  const { province, city, name, details } = found
  // What is longer than a name belongs to the address: an estate, a company.
  const isName = !given && (name.length <= 4 || name.includes('·'))
  return {
    RealName: given ?? (isName ? name : ''),
    Mobile: Mobile ?? found.phone,
    Province: city === `${province}市` ? city : province,
    City: city,
    Area: found.area,
    Address: (isName ? details : `${details} ${name}`)
      .replace(/^[-/\s]+/, '')
      .replaceAll('\u3000', ' ')
      .trim(),
  }
}
