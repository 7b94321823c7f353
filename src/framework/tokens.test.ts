/*
 * Reads colours from the text of `tokens.css` and checks the contrast of text on its grounds.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

const css = readFileSync(new URL('./tokens.css', import.meta.url), 'utf8')

/** The luminance of a token, as contrast is worked out from it. */
function lightOf(token: string): number {
  // A short colour has its digits doubled: `abc` becomes `aabbcc`.
  const digits = new RegExp(`--${token}: #([\\da-f]+);`).exec(css)![1]!
  const [red, green, blue] = (digits.length === 3 ? digits.replace(/./g, '$&$&') : digits)
    .match(/../g)!
    .map((pair) => parseInt(pair, 16) / 255)
    .map((part) => (part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4))
  return 0.2126 * red! + 0.7152 * green! + 0.0722 * blue!
}

// Expects grounds lighter than the text: white on black would give 0.05 / 1.05, not 21.
test.each(['text', 'muted', 'faint'])('%s can be read on every ground', (text) => {
  for (const ground of ['white', 'ground', 'fill', 'line'])
    expect((lightOf(ground) + 0.05) / (lightOf(text) + 0.05), ground).toBeGreaterThanOrEqual(4.5)
})
