import { expect, test } from 'vitest'
import { createApp } from 'vue'
import WebView from './WebView.vue'

test.each([
  ['https://shop.example/page', true],
  [`${location.origin}/uploads/page.html`, false],
  [` ${location.protocol.toUpperCase()}\\\\shop.example@${location.host}`, false],
  ['/uploads/page.html', false],
  ['javascript:alert(1)', false],
])('%s is framed: %s', (address, framed) => {
  const host = document.createElement('div')
  const app = createApp(WebView, { address })
  app.mount(host)
  expect(!!host.querySelector('iframe')).toBe(framed)
  app.unmount()
})
