import { readFileSync } from 'node:fs'
import { build, type Rolldown } from 'vite'
import { afterEach, expect, test, vi } from 'vitest'

const example = readFileSync('.env.example', 'utf8')

async function buildFor(settings: string[]) {
  vi.stubEnv('VITEST', '')
  vi.stubEnv('NODE_ENV', 'production')
  for (const name of settings) vi.stubEnv(name, 'https://platform.example/')
  const { output } = (await build({ logLevel: 'silent', build: { write: false } })) as Rolldown.RolldownOutput
  return output.map((file) => (file.type === 'chunk' ? file.code : String(file.source))).join('\n')
}

afterEach(() => vi.unstubAllEnvs())

test('a build for a real platform holds no stand-in, demo account or local key', async () => {
  const code = await buildFor(example.match(/^VITE_\w+/gm)!)
  const traces = [
    'Backstage/',
    'local-order-',
    '1390000',
    '放弃支付',
    '取消分享',
    '金币到手',
    '拒绝且不再询问',
  ]
  expect(traces.filter((trace) => code.includes(trace))).toEqual([])
  expect(code).toContain('网页版暂不支持')
}, 600_000)

test('it stops and names the settings that are missing', async () => {
  await expect(buildFor(['VITE_BASE_URL', 'VITE_ORDER_SIGN_KEY'])).rejects.toThrow(
    /needs VITE_ORDER_SIGN_SALT, /,
  )
})

test('the example file lists every setting', () => {
  const names = (text: string) => new Set(text.match(/VITE_\w+/g))
  expect(names(example)).toEqual(names(readFileSync('src/utils/config.ts', 'utf8')))
})
