/*
 * Mounts the web view with different addresses and checks which get an iframe, and with what
 * sandbox.
 */
import { expect, test } from 'vitest'
import { createApp } from 'vue'
import WebView from './WebView.vue'

function frameOf(address: string) {
  const host = document.createElement('div')
  const app = createApp(WebView, { address })
  app.mount(host)
  // Taken before unmounting, which empties the host; null means nothing was framed.
  const frame = host.querySelector('iframe')
  app.unmount()
  return frame
}

// URL parsing trims, lowercases the scheme and reads backslashes as slashes, so the third row is
// this origin; `%2e%2e` climbs out of `/services/`.
test.each([
  ['https://shop.example/page', true],
  [`${location.origin}/uploads/page.html`, false],
  [` ${location.protocol.toUpperCase()}\\\\shop.example@${location.host}`, false],
  [`${location.origin}/services/%2e%2e/index.html`, false],
  ['/uploads/page.html', false],
  ['javascript:alert(1)', false],
])('%s is framed: %s', (address, framed) => expect(!!frameOf(address)).toBe(framed))

test("a local stand-in for another site is framed without the app's origin", () => {
  const frame = frameOf(`${location.origin}/services/wechat/s/drama-1`)
  expect(frame?.sandbox.value).toMatch(/^allow-scripts(?!.*same-origin)/)
})
