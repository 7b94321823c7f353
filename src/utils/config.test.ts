/*
 * Checks which web address the settings give to invitations, depending on the host that the app
 * runs at.
 */
import { afterEach, expect, test, vi } from 'vitest'

afterEach(() => {
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
  vi.resetModules()
})

test.each([
  ['https://localhost/', 'https://shop.example/'], // a phone shell
  ['https://www.shop.example/', 'https://www.shop.example/'],
])('in an app at %s, invitations lead to %s', async (address, home) => {
  vi.stubGlobal('location', new URL(address))
  vi.stubEnv('VITE_WEB_HOSTS', 'shop.example,www.shop.example')
  // Imported only here, because the module reads the address and the environment while it loads.
  const { config } = await import('./config')
  expect([config.WebHome, config.AppDownloadLink]).toEqual([home, `${home}#/pagesCell/index/down`])
})
