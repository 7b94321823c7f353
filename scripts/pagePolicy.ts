// What browsers let others do with the app's page, and the page with others.
import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

/** Every server has to send these with the page: in the page itself they don't count. */
export const pageHeaders = {
  'Content-Security-Policy': "frame-ancestors 'none'",
  'Cross-Origin-Opener-Policy': 'same-origin',
}

const hashOf = (script: string) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`

/** The app's first script and style sheet. Below a policy, browsers look for no files ahead of the parser. */
const firstFiles = (page: string) =>
  [...page.matchAll(/<(script|link)[^>]* crossorigin (?:src|href)="([^"]+\.(?:js|css))"/g)].map(
    ([, tag, file]) =>
      `<link rel="${tag === 'script' ? 'modulepreload' : 'preload" as="style'}" crossorigin href="${file}" />`,
  )

/** Writes into the built page which scripts run in it: the app's files, and those that the build has put into the page. */
export function pagePolicy(): Plugin {
  return {
    name: 'page-policy',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(page) {
        const inline = [...page.matchAll(/<script>([^]*?)<\/script>/g)].map(([, script = '']) =>
          hashOf(script),
        )
        const content = `script-src 'self' ${inline.join(' ')}; object-src 'none'; base-uri 'none'`
        const policy = `<meta http-equiv="Content-Security-Policy" content="${content}" />`
        // Before the first script. Comments are for who reads the source.
        return page
          .replace('</title>', (end) => [end, ...firstFiles(page), policy].join('\n    '))
          .replace(/ *<!--[^]*?-->\n/g, '')
      },
    },
  }
}
