// The shop's pictures: what users uploaded, and generated ones for any name (/pictures/goods/阳山水蜜桃.svg).
import qrcode from 'qrcode'
import type { Db } from '../core/db'
import { hues, motifs, present } from './motifs'
import { safeHeaders, uploadedFile } from './uploads'

/**
 * Both the first part of a picture's address and the key of its drawing function in `kinds`; the
 * Record type there makes the compiler ask for a function for each new member.
 */
type Kind = 'goods' | 'store' | 'sign' | 'avatar' | 'banner' | 'splash' | 'poster' | 'card' | 'qr'

/** The address of a generated picture; `view` numbers several pictures of one thing. */
export const picture = (kind: Kind, name: string, view = 1) =>
  `/pictures/${kind}/${encodeURIComponent(view > 1 ? `${name}-${view}` : name)}.svg`

/**
 * All signs are replaced in one pass, so the & of an entity just written isn't escaped again:
 * "<b>" becomes "&#60;b&#62;". Cut a text to length before escaping it, or the cut may split an
 * entity.
 */
export const escape = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** Between 0 and 359, always the same for a name. */
const hueOf = (name: string) => [...name].reduce((sum, sign) => (sum * 31 + sign.codePointAt(0)!) % 360, 7)

interface Subject {
  name: string
  /**
   * From 1 to 9 when it comes from an address; odd and even views mirror the background's layout.
   */
  view: number
  /**
   * Hashed from the name without its view number, so all views of one thing share it. Drawings
   * that show a motif as their main subject take the hue from `motifOf` instead.
   */
  hue: number
}

/** In a Chinese name the last word says what the thing is: 橙汁 is a juice, 水蜜桃 a peach. */
function lastWord(name: string, words: RegExp): number {
  // The copy adds the g flag, without which `matchAll` throws.
  const found = [...name.matchAll(new RegExp(words, 'gi'))].at(-1)
  // The end of the last match, not its start, so that words of different length compare fairly; 0
  // means no match. In 橙汁 a match of 橙 gives 1 and one of 汁 gives 2, so the latter wins.
  return found ? found.index + found[0].length : 0
}

function motifOf(name: string) {
  const ends = motifs.map(({ words }) => lastWord(name, words))
  const last = Math.max(...ends)
  // With no match `last` is 0 and the present is drawn. On a tie `indexOf` takes the earlier
  // motif, so the order of `motifs` matters.
  const motif = (last && motifs[ends.indexOf(last)]) || present
  // A word for a colour anywhere in the name overrides the motif's own hue. The ?? keeps a hue of
  // 0, which is red.
  return { motif, hue: hues.find(([words]) => words.test(name))?.[1] ?? motif.hue }
}

/** Greens need less saturation than other hues to look as calm. */
const colorOf = (hue: number) => `hsl(${hue} ${hue > 60 && hue < 195 ? '46% 55%' : '82% 62%'})`

/**
 * Width and height must equal those passed to `svg`, or the background won't fill the picture. The
 * second hue may pass 360 (350 + 14 * 3 = 392), which CSS wraps around to 32.
 */
const background = (hue: number, view: number, width = 200, height = 200) => `<defs>
<linearGradient id="sky" x1="0" y1="0" x2="${view % 2}" y2="1"><stop stop-color="hsl(${hue} 90% 96%)"/><stop offset="1" stop-color="hsl(${hue + 14 * view} 78% 83%)"/></linearGradient></defs>
<rect width="${width}" height="${height}" fill="url(#sky)"/>
<circle cx="${width * (view % 2 ? 0.82 : 0.2)}" cy="${height * 0.2}" r="${height * 0.36}" fill="#fff" opacity=".38"/>
<circle cx="${width * (view % 2 ? 0.1 : 0.92)}" cy="${height * 0.86}" r="${height * 0.25}" fill="#fff" opacity=".28"/>`

/**
 * Draws for a 200 by 200 square without a wrapper; callers move and scale it with a group. The
 * shadow comes first because later shapes cover earlier ones.
 */
function thing(name: string): string {
  const { motif, hue } = motifOf(name)
  const shadow = `<ellipse cx="100" cy="161" rx="62" ry="8" fill="hsl(${hue} 40% 40%)" opacity=".16"/>`
  return shadow + motif.draw(colorOf(hue), `hsl(${hue} 52% 36%)`)
}

/** The width in em: 1 for a Chinese character, about half for others. */
const widthOf = (text: string) => [...text].reduce((sum, sign) => sum + (sign > '⺀' ? 1 : 0.55), 0)

/**
 * The plate is sized from an estimate, as no font can be measured here: four Chinese characters
 * give 4 * 11 + 18 = 62, so it starts at x = 69. The 11 is the font size.
 */
function caption(name: string, hue: number): string {
  const short = [...name].slice(0, 10).join('')
  const width = widthOf(short) * 11 + 18
  return `<rect x="${100 - width / 2}" y="173" width="${width}" height="19" rx="9.5" fill="#fff" opacity=".82"/>
<text x="100" y="186.5" text-anchor="middle" font-size="11" fill="hsl(${hue} 45% 30%)">${escape(short)}</text>`
}

/**
 * Drawings use small units, and the picture's natural size is four times that, 800 by 800 by
 * default. The content goes in as it is, so callers must escape names.
 */
const svg = (content: string, width = 200, height = 200) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width * 4}" height="${height * 4}" font-family="'Noto Sans CJK SC',system-ui,sans-serif" font-weight="600">${content}</svg>`

const kinds: Record<Kind, (subject: Subject) => string> = {
  goods({ name, view }) {
    const { hue } = motifOf(name)
    // Even views are mirrored and a little smaller, odd ones from 3 enlarged, both around the
    // centre (100, 100). The caption stays outside this group, or its text would be mirrored too.
    const turned =
      view === 1
        ? ''
        : ` transform="translate(100 100) scale(${view % 2 ? 1.25 : -0.9} ${view % 2 ? 1.25 : 0.9}) translate(-100 -100)"`
    return svg(`${background(hue, view)}<g${turned}>${thing(name)}</g>${caption(name, hue)}`)
  },

  store({ name, hue, view }) {
    const [color, dark] = [colorOf(hue), `hsl(${hue} 45% 34%)`]
    // Six stripes of 22 span x = 34 to 166, exactly the width of the name board above them.
    const stripes = [0, 1, 2, 3, 4, 5].map(
      (n) => `<path d="M${34 + n * 22} 62h22v22a11 11 0 0 1-22 0z" fill="${n % 2 ? '#fff' : color}"/>`,
    )
    return svg(`${background(hue, view)}<rect x="40" y="66" width="120" height="96" rx="4" fill="#fffaf2"/>
<rect x="52" y="104" width="50" height="38" rx="4" fill="hsl(${hue} 70% 88%)"/><rect x="112" y="104" width="34" height="58" rx="4" fill="${dark}"/><circle cx="139" cy="134" r="3" fill="#ffd75e"/>
${stripes.join('')}<rect x="34" y="38" width="132" height="25" rx="6" fill="${dark}"/>
<text x="100" y="55.5" text-anchor="middle" font-size="13" fill="#fff">${escape([...name].slice(0, 8).join(''))}</text>
<g transform="translate(60 102) scale(.17)">${thing(name)}</g><rect x="26" y="160" width="148" height="6" rx="3" fill="${dark}" opacity=".25"/>`)
  },

  /** A kind of shop: its first character on a plate. */
  sign: ({ name, hue }) => {
    // The remainder is 0 to 7 and there are eight plates, so the index always exists; a hue of 100
    // gives 100 % 8 = 4, plate 190.
    const plate = [4, 24, 36, 158, 190, 212, 262, 334][hue % 8]!
    return svg(`<linearGradient id="a" x2="0" y2="1"><stop stop-color="hsl(${plate} 88% 70%)"/><stop offset="1" stop-color="hsl(${plate} 74% 56%)"/></linearGradient>
<rect width="200" height="200" fill="url(#a)"/><circle cx="160" cy="30" r="62" fill="#fff" opacity=".16"/>
<text x="100" y="134" text-anchor="middle" font-size="96" fill="#fff">${escape([...name][0] ?? '')}</text>`)
  },

  avatar({ hue, view }) {
    // The name's hash picks the looks: a hue of 100 gives hair hue 700 % 40 = 20 and lightness 18
    // + 9 = 27%.
    const hair = `hsl(${(hue * 7) % 40} 35% ${18 + (hue % 3) * 9}%)`
    // Long hair is drawn before the body and face so that it falls behind them.
    const long = hue % 5 < 3 ? `<path d="M56 92q-6 60 10 74h68q16-14 10-74z" fill="${hair}"/>` : ''
    return svg(`${background(hue, view)}${long}<path d="M30 200q4-52 70-52t70 52z" fill="hsl(${hue + 180} 55% 58%)"/>
<path d="M86 130h28v22q-14 12-28 0z" fill="#f0bd97"/><ellipse cx="100" cy="98" rx="38" ry="42" fill="#fbd3b0"/>
<path d="M58 98q-6-56 42-56t42 56q-8-8-12-26-30 8-54-4-8 20-18 30z" fill="${hair}"/>
<circle cx="86" cy="102" r="4" fill="#3b2b24"/><circle cx="114" cy="102" r="4" fill="#3b2b24"/><path d="M88 118q12 10 24 0" fill="none" stroke="#b5523b" stroke-width="4" stroke-linecap="round"/>
<circle cx="76" cy="113" r="6" fill="#f59a86" opacity=".45"/><circle cx="124" cy="113" r="6" fill="#f59a86" opacity=".45"/>`)
  },

  banner({ name, view }) {
    const { hue } = motifOf(name)
    return svg(
      `${background(hue, view, 500, 200)}<g transform="translate(300 6) scale(.95)">${thing(name)}</g>
<text x="34" y="92" font-size="34" fill="hsl(${hue} 55% 28%)">${escape([...name].slice(0, 8).join(''))}</text>
<text x="34" y="128" font-size="17" fill="hsl(${hue} 35% 42%)">柚栈 · 好物天天见</text>`,
      500,
      200,
    )
  },

  splash({ name, view }) {
    const { hue } = motifOf(name)
    return svg(
      `${background(hue, view, 200, 430)}<text x="100" y="92" text-anchor="middle" font-size="25" fill="hsl(${hue} 60% 32%)">${escape(name)}</text>
<text x="100" y="116" text-anchor="middle" font-size="11" fill="hsl(${hue} 35% 42%)">柚栈 · 好物天天见</text><g transform="translate(0 140)">${thing(name)}</g>`,
      200,
      430,
    )
  },

  /** An invitation, named "headline line", with a blank for its QR code. */
  poster({ name, view }) {
    const { hue } = motifOf(name)
    // Only the first two words are shown. Escaping here covers both, so the template inserts them
    // unchanged.
    const [headline = '', line = ''] = name.split(' ').map(escape)
    return svg(
      `${background(hue, view, 200, 320)}<g text-anchor="middle"><text x="100" y="46" font-size="24" fill="hsl(${hue} 60% 32%)">${headline}</text>
<text x="100" y="66" font-size="10" fill="hsl(${hue} 35% 42%)">${line}</text><text x="102" y="229" font-size="8" fill="hsl(${hue} 45% 32%)">长按识别二维码，加入柚栈</text></g>
<g transform="translate(10 54) scale(.9)">${thing(name)}</g><rect x="65" y="236.500" width="73.700" height="73.700" rx="5" fill="#fff"/>`,
      200,
      320,
    )
  },

  /** Named by the link that it holds. */
  qr({ name }) {
    const { size, data } = qrcode.create(name, { errorCorrectionLevel: 'Q' }).modules
    // The modules lie row by row: with size 21, index 45 is column 3 of row 2. The data is spread
    // into a plain array first, since a typed array's `map` would turn the path strings into
    // numbers. Light modules stay 0 and are filtered out below.
    const dots = [...data].map((dark, at) => dark && `M${at % size} ${Math.floor(at / size)}h1v1h-1z`)
    // Scanners need a quiet zone of four modules on each side, hence size + 8.
    const [margin, width] = [4, size + 8]
    return svg(
      `<path fill="#fff" d="M0 0h${width}v${width}H0z"/><path transform="translate(${margin} ${margin})" d="${dots.filter(Boolean).join('')}"/>`,
      width,
      width,
    )
  },

  card: ({ name, hue }) =>
    svg(
      `${background(hue, 1, 320, 200)}<rect x="24" y="24" width="272" height="152" rx="12" fill="#fff" opacity=".8"/>
<rect x="210" y="52" width="64" height="80" rx="6" fill="hsl(${hue} 45% 78%)"/><circle cx="242" cy="82" r="14" fill="#fff"/><path d="M218 132q2-28 24-28t24 28z" fill="#fff"/>
<path d="M44 62h120M44 86h144M44 110h96" stroke="hsl(${hue} 25% 72%)" stroke-width="9" stroke-linecap="round"/><text x="44" y="156" font-size="15" fill="hsl(${hue} 35% 36%)">${escape(name)}</text>`,
      320,
      200,
    ),
}

/**
 * Only own keys count, so an address with "constructor" isn't taken for a kind.
 */
const isKind = (kind: string): kind is Kind => Object.hasOwn(kinds, kind)

function decoded(part: string): string {
  try {
    // Throws on a malformed sequence such as "%E6%"; the part is then used undecoded.
    return decodeURIComponent(part)
  } catch {
    return part
  }
}

export function answerPicture(db: Db, request: Request): Response {
  // Splitting comes before decoding, so an encoded slash inside a name, as in a QR code's link,
  // can't shift the parts; `join` puts plain slashes back.
  const [kind = '', ...rest] = new URL(request.url).pathname.split('/').slice(2).map(decoded)
  if (kind === 'uploads') return uploadedFile(db, rest.join('/')) ?? new Response('', { status: 404 })
  // One digit after a hyphen is the view: "桃-2.svg" gives 桃 and 2, while "桃-12.svg" is a name as a
  // whole. Without .svg nothing matches, and the empty name leads to a 404.
  const [, name = '', view] = /^(.*?)(?:-(\d))?\.svg$/.exec(rest.join('/')) ?? []
  if (!isKind(kind) || !name) return new Response('', { status: 404 })
  // A missing view is NaN and "-0" is 0; both become 1.
  const drawn = kinds[kind]({ name, view: Number(view) || 1, hue: hueOf(name) })
  return new Response(drawn, {
    headers: { ...safeHeaders('image/svg+xml'), 'Cache-Control': 'max-age=3600' },
  })
}
