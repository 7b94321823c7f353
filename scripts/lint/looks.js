// Keeps style blocks on the tokens, and with Stylelint within what iOS 15.4 and Android WebView 97 can draw.
const tokens = 'src/framework/tokens.css'
const colourNames =
  'white|black|red|green|blue|yellow|orange|purple|pink|brown|gold|silver|gr[ae]y|(?:light|dark)[a-z]+|orangered|tomato|crimson|whitesmoke'

/** Each entry: the properties, a raw value in them, and its name in the message. */
const rawValues = [
  [/./, /#[\da-f]{3,8}\b|\b(?:rgb|hsl)a?\((?![^()]*var\()/i, 'colour'],
  [/color$|^(?:background|border|outline|fill|stroke)|shadow$/, RegExp(`\\b(?:${colourNames})\\b`), 'colour'],
  [/^font(?:-size)?$/, /\d(?:px|rem|pt)\b/, 'font size'],
  [/radius$/, /\d(?:px|r?em)\b/, 'radius'],
  // -1, 0 and 1 only order the parts of one component.
  [/^z-index$/, /^(?!-?[01]$)-?\d+$/, 'z-index'],
]

/** What Stylelint doesn't find yet. Each entry: what is too new, and what to write instead. */
const tooNew = [
  [/\dcq(?:[whib]|min|max)\b/g, 'use percentages'],
  [/\blight-dark\(|\((?=from )/g, 'name the colour as a custom property'],
  [/\bsubgrid\b/g, 'do without it'],
  [/\boverflow(?:-[xy])?:\s*clip/g, 'use `hidden`'],
  [/&/g, 'write the selector out'],
]

const newViewportUnit = /\d[dsl]v(?:[hw]|min|max)\b/
const textField = /(?:\b(?:input|textarea)|\.van-field__control)\)?\s*(?:,|$)/
const smallFont = /--font-(?:tiny|small|note|body|label)\b/

const blank = (text) => ' '.repeat(text.length)

/** The faults of a style sheet, each with its offset. */
function findFaults(sheet) {
  const css = sheet.replace(/\/\*[^]*?\*\/|url\([^)]*\)|'[^'\n]*'|"[^"\n]*"/g, blank)
  const faults = tooNew.flatMap(([pattern, advice]) =>
    [...css.matchAll(pattern)].map(({ 0: found, index }) => ({
      index,
      message: `"${found}" is too new for iOS 15.4 or WebView 97: ${advice}.`,
    })),
  )
  for (const { 1: selector, 2: body, index: start } of css.matchAll(/([^{}]*)\{([^{}]*)\}/g)) {
    const declared = new Set()
    for (const { 1: property, 2: value, index } of body.matchAll(/([\w-]+)\s*:\s*([^;]+)/g)) {
      const report = (message) => faults.push({ index: start + selector.length + 1 + index, message })
      if (newViewportUnit.test(value) && !declared.has(property))
        report(`WebView 97 doesn't know this unit: put a "${property}" with vh or % before it.`)
      declared.add(property)
      if (property.startsWith('--')) continue
      if (property === 'font-size' && textField.test(selector) && smallFont.test(value))
        report('An iPhone zooms in on a text field below 16px: use --font-large or more.')
      const bare = value.replace(/--[\w-]+|!important/g, '').trim()
      const raw = rawValues.find(([properties, pattern]) => properties.test(property) && pattern.test(bare))
      if (raw)
        report(`Raw ${raw[2]}: use a token of ${tokens}, or name the page's own once as a custom property.`)
    }
  }
  return faults
}

export const looks = {
  meta: { type: 'problem', schema: [] },
  create: ({ sourceCode, report }) => ({
    Program() {
      for (const { 1: tag, 2: sheet, index: start } of sourceCode.text.matchAll(
        /^(<style[^>]*>)([^]*?)<\/style>/gm,
      ))
        for (const { index, message } of findFaults(sheet))
          report({ loc: sourceCode.getLocFromIndex(start + tag.length + index), message })
    },
  }),
}
