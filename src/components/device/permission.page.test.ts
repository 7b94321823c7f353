/*
 * Runs allowed() and dial() on an open page while next() and hold() script the system's answers,
 * then checks the result, the stored memo and the calls made. Answers are queued before the step
 * that uses them, in the order of the code's own calls.
 */
import { expect, test, vi } from 'vitest'
import { openLink } from '@/phone/apps'
import { askPermission, openSettings, permissionState } from '@/phone/permission'
import { gone, openApp, sees, storedUnder, tap } from '~test/app'
import { calls, hold, next } from '~test/phone'
import { allowed, dial } from './permission'

const hour = 3_600_000
const open = (stored = {}) => openApp('pagesMember/member/fogetpass', { as: 101, stored })

test('the reason stands over the page while the system asks', async () => {
  await open()
  const refuse = hold(askPermission, 0)
  const answer = allowed('camera', '为了拍摄身份证')
  await sees('为了拍摄身份证')
  refuse()
  expect(await answer).toBe(false)
  await gone('为了拍摄身份证')
  // The system answered 0, but the memo holds -1 for any refusal.
  expect(storedUnder('IsCAMERA')).toBe(-1)
})

test('a yes counts, also where the device store is full', async () => {
  await open()
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  const answer = allowed('camera', '为了拍摄身份证')
  await tap('允许')
  // The camera counts as tapped, so its memo isn't consulted and a failed write can't undo the
  // yes.
  expect([await answer, await allowed('camera', '为了拍摄身份证')]).toEqual([true, true])
  full.mockRestore()
})

test('what was refused once and allowed in the settings since works without a question', async () => {
  await open({ IsCAMERA: -1 })
  next(permissionState, 1)
  expect(await allowed('camera', '为了拍摄身份证')).toBe(true)
  expect(storedUnder('IsCAMERA')).toBe(1)
})

test('after a refusal for good the settings help, and the call goes out', async () => {
  await open({ CALLPHONE: -1 })
  // This -1 leads to the settings dialog. The state is read again after openSettings, and the 1
  // queued below lets the call out.
  next(permissionState, -1)
  next(openSettings, undefined)
  next(permissionState, 1)
  next(openLink, undefined)
  const call = dial('13800138000')
  await tap('确定')
  await call
  expect(calls(openLink)).toEqual([['tel:13800138000']])
})

// A refusal holds for less than 25 hours: 24.5 returns false before askPermission, 25.1 asks
// again.
test.each([
  [24.5, false],
  [25.1, true],
])('a page that asks for the position by itself, %s hours after a refusal: %s', async (hours, asks) => {
  await open({ LOCATION: -1, LOCATIONTIME: Date.now() - hours * hour })
  next(askPermission, 1)
  expect(await allowed('location', '为了获取周边商铺')).toBe(asks)
  expect(calls(askPermission)).toHaveLength(Number(asks))
})
