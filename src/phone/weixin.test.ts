/*
 * Checks the links that `programLink` builds from the settings, per program and system.
 */
import { expect, test } from 'vitest'
import { startPhone } from './start'
import { programLink } from './weixin'

// `programLink` reads these when called, so they must be set before the tests run.
startPhone({ AlipayMiniProgramAppId: '2021', QQMiniProgramLink: 'https://m.q.qq.com/a/s/0' })

test.each([
  ['alipay', 'android', 'alipays://platformapi/startapp?appId=2021&page=pages/a?b=1&c=2'],
  ['alipay', 'ios', 'alipay://platformapi/startapp?appId=2021&page=pages/a?b=1&c=2'],
  ['qq', 'ios', 'https://m.q.qq.com/a/s/0?s=pages%2Fa%3Fb%3D1%26c%3D2'],
] as const)('a program of %s on %s opens by its own link', (program, system, link) => {
  expect(programLink(program, 'pages/a?b=1&c=2', system)).toBe(link)
})
