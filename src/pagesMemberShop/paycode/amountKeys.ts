// What a key of the amount keypad does to the typed text.

/** `key` is a digit, "." or "delete". */
export function pressKey(text: string, key: string): string {
  if (key === 'delete') return text.slice(0, -1).replace(/^0$/, '')
  if (key === '.') return text.includes('.') ? text : `${text || '0'}.`
  if (/\.\d\d$/.test(text)) return text // nobody can pay less than a fen
  return key === '0' && text === '0' ? text : text + key
}
