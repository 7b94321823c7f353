// Finds name, mobile and address in a text that somebody pasted, in any order, with or without labels.
// Only what is surely a name or a region leaves the detail: the user sees what is missing, not what is wrong.
import type { Province } from '@/components/forms/regions'
import { familyName, labelled, lastWord, notPart, noName, placeEnding, title } from './addressWords'
import { regionAt } from './regionAt'

export type PostalAddress = ReturnType<typeof readPostalAddress>

/** What is taken out leaves a mark, for a name stands beside them. */
const mark = { phone: '\uE000', region: '\uE001', name: '\uE002' }
const marks = Object.values(mark).join('')
const edge = `\\s,，.。、;；:：/|"“”()（）【】\\[\\]${marks}`
const end = `(?=$|[${edge}])`

/** With the extension of a privacy service. One with too many digits is kept whole, so that the form refuses it. */
const mobile =
  /(^|\D)(?:[(（]?(?:\+|00)?86[)）]?[- ]*)?(1[3-9]\d(?:[- ]?\d{4}){2}\d{0,2})(?!\d)(?:(?:[-—]|[ \t]*(?:转|分机)[ \t]*)(\d{2,6})(?![\d号栋幢楼室单]))?/
/** Read where there is no mobile; the form refuses it. */
const landline = /(^|\D)([(（]?0\d{2,3}[)）]?[- ]?\d{7,8})(?!\d)/
const masked = /(^|\D)1\d{2}[- ]?[*×xX]{4,}[- ]?\d{0,4}/g

const beforeColon = (label: string) => RegExp(`(?:${label})\\s*[:：]`, 'g')
const atStart = (words: string, next = end) => RegExp(`(^|[${edge}])${words}${next}`, 'gu')

/** In this order. */
const labels: [RegExp, string][] = [
  [atStart('[(（]?(\\p{Script=Han}{2,4})[(（]?收[)）]?'), `$1${mark.name}$2 `],
  [beforeColon(labelled.name), mark.name],
  [atStart(`(?:${labelled.name})`), `$1${mark.name}`],
  [atStart(`(?:${labelled.person})`, `(?=${familyName})`), `$1${mark.name}`],
  [beforeColon(labelled.other), ' '],
  [atStart(`(?:${labelled.other}|${labelled.heading})`, `(?:[:：]|${end})`), '$1 '],
  [atStart('(?:(?:我的)?地址|住址)是?', ''), '$1 '],
  [atStart('(?:麻烦|请)*(?:邮?寄|[发送])[到往至]', ''), '$1 '],
  // "12号张伟138...": nothing parts the name from the house.
  [RegExp(`([\\d号栋幢楼层室])(${familyName}\\p{Script=Han}{1,2})(?=\\s*${mark.phone})`, 'gu'), '$1 $2'],
]

const replaceAll = (text: string, changes: [RegExp, string][]) =>
  changes.reduce((changed, [found, by]) => changed.replace(found, by), text)

/** "收 货 人：张 三" */
const joined = (text: string) =>
  text.replace(
    atStart('\\p{Script=Han}(?:[ \u3000]+\\p{Script=Han})+'),
    (found) => found.slice(0, 1) + found.slice(1).replace(/[ \u3000]/g, ''),
  )

const wordsOf = (text: string) =>
  [...text.matchAll(RegExp(`[A-Za-z]+(?: [A-Za-z]+)+${end}|[^${edge}]+`, 'g'))].map(({ 0: word, index }) => ({
    word,
    index,
    left: text.slice(0, index),
    right: text.slice(index + word.length),
  }))

/** It begins a word, or follows a name: "张伟深圳市宝安区". */
function findRegion(text: string, provinces: Province[]) {
  const found = wordsOf(text).flatMap(({ word, index }) =>
    (RegExp(`^${familyName}`).test(word) ? [0, 2, 3] : [0]).flatMap((skipped) => {
      const region = regionAt(text.slice(index + skipped), provinces)
      if (!region || (skipped && !region.isWhole)) return []
      return [{ ...region, left: text.slice(0, index + skipped) }]
    }),
  )
  const first = found.find(({ isSure }) => isSure)
  // "重庆" alone, behind the number of a house, belongs to a company.
  if (!first) return found.find(({ left }) => !/\d/.test(left))
  // "深圳市云朵公司 广东省深圳市南山区": the company names only its city.
  return found.find(({ City, Area }) => City && City === first.City && Area) ?? first
}

const cityBehind = RegExp(`^(.*${mark.phone}[${edge}]*)([^${edge}]+)[\\s${marks}]*$`, 's')

const nameLike = /^(?:\p{Script=Han}{2,4}|\p{Script=Han}+·[\p{Script=Han}·]+|[A-Za-z][A-Za-z ]+)$/u
const person = RegExp(
  `^[小老阿]${familyName}$|^[小老阿]?${familyName}.{1,2}$|^.{1,3}(?:${title})$|·|^[A-Z][a-z]+(?: [A-Z][a-z]+)+$`,
)
const besidePhone = [
  RegExp(`${mark.phone}[^${marks}\\p{L}\\d]*$`, 'u'),
  RegExp(`^[^${marks}\\p{L}\\d]*${mark.phone}`, 'u'),
] as const

/** How much a word looks like the name, by itself and by its place. */
function likeness({ word, left, right }: ReturnType<typeof wordsOf>[number]) {
  const beforeRegion = right.includes(mark.region) // where no street can be
  if (!nameLike.test(word) || noName.test(word) || (!beforeRegion && placeEnding.test(word))) return 0
  const isLast = left.includes(mark.phone) && !/[\p{L}\d]/u.test(right)
  if (isLast && lastWord.test(word)) return 0
  const isOutside = [left, right].some((side) => !/[\p{L}\d\uE001]/u.test(side))
  const isBeside = besidePhone[0].test(left) || besidePhone[1].test(right)
  // Behind the number of a house, two characters are hardly a street; "Lily" may be a name.
  const isShort = (word.length === 2 && /\d/.test(left)) || /^[A-Z][a-z]+$/.test(word)
  // "13588001234 杭州市西湖区文三路477号 丽丽": at the end, other words are rather a place or a note.
  const isPetName = isLast && word[0] === word[1]
  const itself = person.test(word) ? 3 : isShort ? (isPetName ? 3 : 1) : 0
  return itself + (beforeRegion ? 2 : 0) + (isBeside ? 2 : 0) + (isOutside ? 1 : 0)
}

function findName(text: string, provinces: Province[]) {
  const words = wordsOf(text)
  const given = words.find(({ left }) => left.trimEnd().endsWith(mark.name))
  if (given) return given
  // "方舟 13588001234 杭州"
  const isRegion = (word: string) => regionAt(word, provinces)?.rest === ''
  const rates = words.map((one) => likeness(one) - (isRegion(one.word) ? 2 : 0))
  const best = Math.max(...rates)
  return best < 4 ? undefined : words[rates.indexOf(best)]
}

/** "西湖区文三路477号 方舟 13588001234 杭州": the city may follow the mobile. */
function findCity(
  text: string,
  { Province = '', Area = '' }: { Province?: string; Area?: string },
  provinces: Province[],
) {
  const [, left = '', word = ''] = text.match(cityBehind) ?? []
  const region = word && regionAt(Province + word + Area, provinces)
  return region && region.City && !region.rest ? { ...region, left } : undefined
}

export function readPostalAddress(text: string, provinces: Province[]) {
  const narrow = text.replace(/[０-９Ａ-Ｚａ-ｚ＋－＊]/g, (wide) => wide.normalize('NFKC'))
  const known = narrow.match(mobile)
  // "张三[8888]": the privacy service writes its extension behind the name, too.
  const clean = replaceAll(
    known?.[3] ? narrow.replace(RegExp(`[[【]${known[3]}[\\]】]`), ' ') : narrow,
    notPart,
  )
  const phone = mobile.test(clean) ? mobile : landline
  const Mobile = clean.match(phone)?.[2]?.replace(/\D/g, '') ?? ''
  let rest = replaceAll(
    joined(clean.replace(phone, `$1${mark.phone}`).replace(masked, `$1${mark.phone}`)),
    labels,
  )
  let region = findRegion(rest, provinces)
  if (region) rest = region.left + mark.region + region.rest
  const name = findName(rest, provinces)
  if (name) rest = name.left + mark.name + name.right
  const city = region?.City ? undefined : findCity(rest, region ?? {}, provinces)
  if (city) [region, rest] = [city, city.left]
  const punctuation = '[\\s,，;；、。:：|/-]*'
  return {
    RealName: name?.word ?? '',
    Mobile,
    Province: region?.Province ?? '',
    City: region?.City ?? '',
    /** Without a city where several have such a district. */
    Area: region?.Area ?? '',
    Address: rest
      .replace(RegExp(`[(（【[][\\s${marks}]*[)）】\\]]`, 'g'), mark.name)
      .replace(RegExp(`(?:${punctuation}[\\s${marks}]+)+${punctuation}`, 'g'), ' ')
      .replace(RegExp(`^${punctuation}|${punctuation}$`, 'g'), ''),
  }
}
