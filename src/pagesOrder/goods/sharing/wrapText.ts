// Breaks a text into lines for a drawing.

/** Letters and digits stay together; a line may end between any other characters. */
const parts = /[a-z0-9]+|\n|\\n|./giu
/** Chinese characters, full-width punctuation and emoji. */
const wide = /[\u4e00-\u9fa5\ufe30-\uffa0\u{10000}-\u{10ffff}]/u
const widthOf = (text: string) =>
  [...text].reduce((sum, character) => sum + (wide.test(character) ? 21 : 10.5), 0)

/** The lines of a text, by estimated widths of its characters. */
export function wrapText(text: string, width: number): string[] {
  const lines: string[] = []
  let line = ''
  const close = () => {
    lines.push(line)
    line = ''
  }
  for (const part of text.match(parts) ?? []) {
    if (part === '\n' || part === '\\n') {
      close()
      continue
    }
    // A word longer than a line is split.
    for (const piece of widthOf(part) > width ? part : [part]) {
      if (line && widthOf(line + piece) > width) close()
      line += piece
    }
  }
  if (line) close()
  return lines
}
