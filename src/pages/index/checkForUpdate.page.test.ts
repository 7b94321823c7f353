/*
 * Starts the app against the test server and watches what follows the release request that goes
 * out after launch. Every test waits for that request first, then looks for the advertisement page
 * or the update dialog, or makes sure that neither disturbs a page opened meanwhile.
 */
import { expect, test } from 'vitest'
import { goBack, openPage } from '@/framework/navigation'
import { arrives, gone, openApp, restartApp, route, sees, sent, until } from '~test/app'

const home = 'pages/index/index'
/** The advertisement asks the same, without a version. */
const checks = () => sent('Public/UserInfo/GetUpdateCode').filter((call) => 'Versioncode' in call)
const checked = (times = 1) => until(() => expect(checks()).toHaveLength(times))

test('who is up to date sees the advertisement, unless he has gone on', async () => {
  await openApp(home, { as: 101, before: (db) => (db.splash = true) })
  await checked()
  await arrives('pagesMember/adbanner/adbanner')
  expect(checks()[0]).toEqual({ Type: 2, UserId: 101, Versioncode: 1131 })

  await restartApp()
  openPage('pagesMember/setting/setting')
  // The count runs on over the restart: one request from the first launch, one from the second.
  await checked(2)
  // Leaves the advertisement time to open, as an absence can't be waited for.
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(route()).toBe('pagesMember/setting/setting')
  goBack()
  await arrives(home)
})

test('a newer release is offered instead', async () => {
  await openApp(home, { as: 101, before: (db) => Object.assign(db, { newRelease: true, splash: true }) })
  await checked()
  await sees('发现新版本')
  expect(route()).toBe(home)
})

test('who has gone on is asked when he is back', async () => {
  await openApp(home, { as: 101, before: (db) => (db.newRelease = true) })
  openPage('pagesMember/setting/setting')
  await checked()
  await new Promise((resolve) => setTimeout(resolve, 300))
  await gone('发现新版本')
  goBack()
  await sees('发现新版本')
})
