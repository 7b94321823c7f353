// The links that the home scanner accepts.
import { readLink } from '@/framework/navigation'
import { config } from '@/utils/config'

function parseWebLink(text: string): URL | undefined {
  try {
    const url = new URL(text)
    return /^https?:$/.test(url.protocol) ? url : undefined
  } catch {
    return undefined
  }
}

/** True for a web address whose host is exactly one of the platform's. */
export const isPlatformLink = (text: string): boolean => {
  const host = parseWebLink(text)?.host
  return config.PlatformWebHosts.some((own) => own.trim().toLowerCase() === host)
}

/** The page that a scanned link names, with only the query keys that may come from outside. */
export function readScannedLink(text: string) {
  const url = parseWebLink(text)
  // Some codes name the page right behind the host, without "#".
  return readLink(text) ?? (url && readLink(url.pathname + url.search))
}
