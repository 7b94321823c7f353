import { readFileSync } from 'node:fs'
import { build, type Rolldown } from 'vite'
import { afterEach, expect, test, vi } from 'vitest'

const example = readFileSync('.env.example', 'utf8')
const needed = example.match(/^VITE_\w+/gm)!
const orderKey = 'the-key-of-orders'

async function buildFor(settings: string[]) {
  vi.stubEnv('VITEST', '')
  vi.stubEnv('NODE_ENV', 'production')
  for (const name of settings)
    vi.stubEnv(name, name === 'VITE_ORDER_SIGN_KEY' ? orderKey : 'https://platform.test/')
  const { output } = (await build({ logLevel: 'silent', build: { write: false } })) as Rolldown.RolldownOutput
  const files = output.map((file) => (file.type === 'chunk' ? file.code : String(file.source)))
  return {
    code: files.join('\n'),
    page: files[output.findIndex(({ fileName }) => fileName === 'index.html')],
  }
}

afterEach(() => vi.unstubAllEnvs())

test('a build for a real platform holds no stand-in, demo account, invented contact or local key', async () => {
  const { code, page } = await buildFor(needed)
  const traces = [
    'Backstage/',
    'local-order-',
    '4000000000',
    '00000000号',
    '.example/',
    '1390000',
    '放弃支付',
    '取消分享',
    '金币到手',
    '拒绝且不再询问',
  ]
  expect(traces.filter((trace) => code.includes(trace))).toEqual([])
  expect(code).toContain('网页版暂不支持')
  expect(code).toContain(orderKey)
  expect(page).toContain('https://platform.test/')
  expect(page).not.toContain(orderKey)
}, 600_000)

test.each(['VITE_BASE_URL', 'VITE_ICP'])('it stops when only %s is missing', async (missing) => {
  await expect(buildFor(needed.filter((name) => name !== missing))).rejects.toThrow(`needs ${missing}:`)
})

test('the example file lists every setting', () => {
  const names = (text: string) => new Set(text.match(/VITE_\w+/g))
  const readers = ['config', 'connection'].map((name) => readFileSync(`src/utils/${name}.ts`, 'utf8'))
  expect(names(example)).toEqual(names(readers.join()))
})
