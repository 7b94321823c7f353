// Files to and from other servers, and as text.
import { service } from './standIn'
import { within } from './timeLimit'

/** After so long without data the connection counts as lost. */
const silence = 60_000

/** The answer's text; `undefined` when the server refuses. */
export const uploadFile = service(
  'uploadFile',
  async (
    url: string,
    form: Record<string, string | Blob>,
    headers: Record<string, string> = {},
  ): Promise<string | undefined> => {
    const body = new FormData()
    for (const [name, value] of Object.entries(form)) body.append(name, value)
    return within(5 * silence, async (signal) => {
      const answer = await fetch(url, { method: 'POST', body, headers, signal })
      return answer.ok ? answer.text() : undefined
    })
  },
  undefined,
)

/** The file, if the server answers with status 200. `expected` is 0 while unknown. */
export const downloadFile = service(
  'downloadFile',
  async (
    url: string,
    progress: (written: number, expected: number) => void = () => {},
    stop?: AbortSignal,
  ): Promise<Blob | undefined> => {
    const line = new AbortController()
    const cut = () => line.abort()
    let timer = setTimeout(cut, silence)
    stop?.addEventListener('abort', cut)
    if (stop?.aborted) cut()
    try {
      // Picture hosts refuse requests that name another site.
      const answer = await fetch(url, { signal: line.signal, referrerPolicy: 'no-referrer' })
      if (answer.status !== 200 || !answer.body) return undefined
      const expected = Number(answer.headers.get('Content-Length')) || 0
      const parts: BlobPart[] = []
      let written = 0
      const reader = answer.body.getReader()
      for (let part = await reader.read(); !part.done; part = await reader.read()) {
        clearTimeout(timer)
        timer = setTimeout(cut, silence)
        parts.push(part.value)
        progress((written += part.value.length), expected)
      }
      return new Blob(parts, { type: answer.headers.get('Content-Type') ?? '' })
    } catch {
      return undefined // stopped by the page, or the connection is lost
    } finally {
      clearTimeout(timer)
    }
  },
  undefined,
)

/** A text that can be stored, and shown as a picture. */
export function dataUrl(file: Blob): Promise<string> {
  const reader = new FileReader()
  return new Promise((resolve, reject) => {
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = reject
    reader.readAsDataURL(file)
  })
}
