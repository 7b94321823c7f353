// Withdrawing in a real platform's browser, which shows no rewarded videos.
import '~test/browserOnly'
import { test } from 'vitest'
import { gone, openApp, sees, tap } from '~test/app'

test('a daily tier says that its video is missing before it asks for the tier’s task', async () => {
  await openApp('pagesMember/balance/index', { as: 123 })
  await tap('小程序打卡')
  await sees('激励视频需要在手机 App 中使用')
  await gone('小程序打卡任务')
})
