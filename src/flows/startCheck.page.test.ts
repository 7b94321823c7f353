/*
 * Runs `useStartCheck` inside a running app, against a server that records what it is sent. The
 * check starts two seconds after `startCheck()`, and each test uses that gap to open another page
 * first. What counts is then which page is in front when the answer comes.
 */
import { expect, test, vi } from 'vitest'
import { openDialog } from '@/framework/ask'
import { goBack, openPage } from '@/framework/navigation'
import { arrives, openApp, restartApp, route, sent, server, until } from '~test/app'
import { useStartCheck } from './startCheck'

const home = 'pages/index/index'
const check = 'Public/UserInfo/GetUpdateCode'

/** Runs the check on the page in front, as the home tab does. */
function startCheck() {
  const offer = vi.fn()
  // The comma runs the check in `setup` and returns a render function that draws nothing.
  const setup = () => (useStartCheck(offer), () => null)
  void openDialog(async () => ({ default: { setup } }), {})
  return offer
}

test('who is up to date sees the advertisement, unless he has gone on', async () => {
  await openApp(home, { as: 101, before: (db) => (db.splash = true) })
  startCheck()
  await arrives('pagesMember/adbanner/adbanner')
  expect(sent(check)[0]).toEqual({ Type: 2, UserId: 101, Versioncode: 1131 })

  await restartApp()
  startCheck()
  openPage('pagesMember/setting/setting')
  // Counted before the delayed check sends its request, so exactly one more proves that this start
  // asked too.
  const { length } = sent(check)
  await until(() => expect(sent(check)).toHaveLength(length + 1))
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(route()).toBe('pagesMember/setting/setting')
})

test('a newer release waits until the user is back on the tab', async () => {
  await openApp(home, { as: 101, before: (db) => (db.newRelease = true) })
  server.waits(check, 300)
  const offer = startCheck()
  openPage('pagesMember/setting/setting')
  await until(() => expect(sent(check)).toHaveLength(1))
  // Longer than the 300 ms set for the answer, so the release is already held back when `offer` is
  // checked.
  await new Promise((resolve) => setTimeout(resolve, 500))
  expect(offer).not.toHaveBeenCalled()
  goBack()
  await until(() => expect(offer).toHaveBeenCalledWith(expect.objectContaining({ VersionName: '1.2.0' })))
})
