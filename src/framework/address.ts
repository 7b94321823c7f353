// A page's address: "#/route?query". Each value is encoded once and decoded once.

export type Query = Record<string, string>

export function writeQuery(query: Record<string, unknown>): string {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`)
  return pairs.length ? '?' + pairs.join('&') : ''
}

export function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text // a broken escape stays as it was written
  }
}

export function readAddress(address: string): { path: string; query: Query } {
  const [path = '', ...rest] = address.replace(/^#?\/?/, '').split('?')
  const query: Query = {}
  for (const piece of rest.join('?').split('&')) {
    const at = piece.indexOf('=')
    if (at > 0) query[decode(piece.slice(0, at))] = decode(piece.slice(at + 1))
  }
  return { path, query }
}
