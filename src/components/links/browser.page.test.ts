// Partners' offers and the chat's lists in a real platform's browser, which has neither mini programs nor chats.
import '~test/browserOnly'
import { expect, test } from 'vitest'
import { LinkKind } from '@/api/home'
import { openLink } from '@/phone/apps'
import { permissionState } from '@/phone/permission'
import { config } from '@/utils/config'
import { arrives, gone, openApp, query, sees, tap, until } from '~test/app'
import { calls, next } from '~test/phone'
import { openJumpItem } from './openOffer'

// Both kinds end in `enter`, which prefers the activity's `url` to its program path when
// openMiniProgram is missing.
test.each([LinkKind.activity, LinkKind.programActivity])(
  'an activity of kind %s opens its web page in place of a mini program',
  async (BType) => {
    await openApp('pages/index/index', { as: 101 })
    openJumpItem({ act_name: '领券', act_logo: '', BType, actid: '7', wxghid: 'gh_x' })
    await arrives('pagesMemberShop/wechat/wechat')
    // The address travels as a JSON string inside the query, quotes included, so the test looks
    // for a part of it and not for the whole value.
    expect(query()!.url).toContain('activity=7')
  },
)

test.each(['pagesChat/conversations/index', 'pagesChat/contacts/index'] as const)(
  '%s offers no reload that can’t help',
  async (route) => {
    await openApp(route, { as: 101 })
    await sees('聊天需要在手机 App 中使用')
    await gone('重新加载')
  },
)

test('customer service is two taps away by phone, where it has no web address', async () => {
  // An empty KefuUrl with a ServicePhone set is the case under test: the phone number is the one
  // way left to reach customer service.
  Object.assign(config, { KefuUrl: '', ServicePhone: '4001234567' })
  await openApp('pages/member/index', { as: 101 })
  await tap('官方客服')
  // Both phone answers are prepared before the second tap, because that tap sets off the
  // permission query and the call; the number reaches openLink as a `tel:` address.
  next(permissionState, 1)
  next(openLink, undefined)
  await tap('拨打平台客服')
  await until(() => expect(calls(openLink)).toEqual([['tel:4001234567']]))
})
