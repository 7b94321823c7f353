/*
 * Tests how a build tells a real platform from the demo and what it says about wrong settings. One
 * test runs a whole build and searches its output; the others call `checkSettings` directly, with
 * values from the environment or from a settings file in a temporary folder. The last one ties the
 * table to the code that reads it and to the example file. Values are stubbed into the
 * environment, which `loadEnv` prefers to files, and are taken back after each test.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build, createLogger, loadEnv, type Rolldown } from 'vite'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { checkSettings } from './settings'
import { example, needed, settings as known } from './settingsTable'

const orderKey = 'the-key-of-orders'

/**
 * The spread gives each needed setting an address; the entries after it replace those whose form
 * refuses one, and set a key that can be searched for.
 */
const settings: Record<string, string> = {
  ...Object.fromEntries(Object.keys(needed).map((name) => [name, 'https://platform.test'])),
  VITE_MAIN_BUCKET_HOST: 'img.platform.test',
  VITE_STORE_BUCKET_HOST: 'img.platform.test',
  VITE_WEB_HOSTS: 'platform.test,www.platform.test',
  VITE_SERVICE_PHONE: '0510-800800',
  VITE_ORDER_SIGN_KEY: orderKey,
}

/**
 * Vitest sets both variables itself; left alone, they would make this a build for tests.
 */
async function buildFor(given: Record<string, string>) {
  vi.stubEnv('VITEST', '')
  vi.stubEnv('NODE_ENV', 'production')
  for (const [name, value] of Object.entries(given)) vi.stubEnv(name, value)
  const said: string[] = []
  // Silent except for `info`, through which the platform plugin says what it builds for.
  const customLogger = { ...createLogger('silent'), info: (text: string) => void said.push(text) }
  const { output } = (await build({ customLogger, build: { write: false } })) as Rolldown.RolldownOutput
  // Keeps the order of `output`, so that the index of index.html finds its text here too.
  const files = output.map((file) => (file.type === 'chunk' ? file.code : String(file.source)))
  return {
    said: said.join('\n'),
    code: files.join('\n'),
    page: files[output.findIndex(({ fileName }) => fileName === 'index.html')],
  }
}

afterEach(() => vi.unstubAllEnvs())

test('a build for a real platform holds no stand-in, demo account, invented contact or local key', async () => {
  const { said, code, page } = await buildFor(settings)
  expect(said).toContain('real platform at https://platform.test')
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
  // Comparing the list of found traces with an empty one makes a failure name them.
  expect(traces.filter((trace) => code.includes(trace))).toEqual([])
  // These have to be found, which shows that the search above had the app's real text before it.
  expect(code).toContain('网页版暂不支持')
  expect(code).toContain(orderKey)
  expect(page).toContain('https://platform.test')
  expect(page).not.toContain(orderKey)
}, 600_000)

/**
 * Stubs stay until the test ends, so a second call in the same test still sees the first one's
 * values.
 */
const check = (given: Record<string, string>, root = '.') => {
  for (const [name, value] of Object.entries(given)) vi.stubEnv(name, value)
  return checkSettings(root, 'production')
}

// Each row spoils one setting of a complete set and expects part of the message. An empty value
// counts as missing, and the third row looks for the table's description, which follows the fault.
test.each([
  ['VITE_ICP', '', "VITE_ICP is missing. The site's filing number"],
  ['VITE_OCR_HOST', 'https://ocr.test/', 'VITE_OCR_HOST is to be a whole address without "/" at its end'],
  ['VITE_BANK_DIRECTORY_HOST', 'banks.test', 'the app adds /banks and /branches'],
  ['VITE_MAIN_BUCKET_HOST', 'https://img.test', 'VITE_MAIN_BUCKET_HOST is to be a host alone'],
  ['VITE_FARM_BANNERS', 'https://img.test/farm', 'with "/" at its end'],
])('a build with %s=%s says what is wrong', (name, value, message) => {
  expect(() => check({ ...settings, [name]: value })).toThrow(message)
})

/** A folder whose settings file holds this text. */
function withSettings(text: string): string {
  const root = mkdtempSync(join(tmpdir(), 'settings-'))
  onTestFinished(() => rmSync(root, { recursive: true }))
  writeFileSync(join(root, '.env'), text)
  return root
}

/**
 * The key is left out because a name found in the environment is not checked for being cut; it has
 * to come from the file alone.
 */
const { VITE_ORDER_SIGN_KEY: _, ...others } = settings
/**
 * Takes the quoted sample out of the example file's own text, so that its advice is tested as
 * users read it.
 */
const asExampleSays = /'[^']+\$[^']+'/.exec(example)![0]

// A key is cut when `loadEnv` delivers something else than the line seems to say. For `a#b` it
// delivers `a`, while `meant` reads `a#b`, as no space stands before the "#". With `ab # its note`
// both arrive at `ab`.
test.each([
  ['a#b', 'cut'],
  ['a #b', 'cut'],
  ['a$b', 'cut'],
  ["'a$b'", 'cut'],
  ["'a'b'", 'cut'],
  ['ab # its note', 'ab'],
  ["'a#b' # it's a note", 'a#b'],
  [asExampleSays, 'a$b#c'],
])('a key written as %s is %s', (text, arrives) => {
  const root = withSettings(`VITE_ORDER_SIGN_KEY=${text}\n`)
  if (arrives === 'cut') return expect(() => check(others, root)).toThrow('VITE_ORDER_SIGN_KEY is cut short')
  expect(check(others, root)).toBe(true)
  // Passing the check isn't enough: the value that the app would get has to be the expected one.
  expect(loadEnv('production', root).VITE_ORDER_SIGN_KEY).toBe(arrives)
})

test('a misspelt setting is named, unless a phone shell reads it', () => {
  const root = withSettings('VITE_KEFU_URI=https://kefu.test\n')
  expect(() => check(settings, root)).toThrow('VITE_KEFU_URI is none of the settings')
  // One folder serves as settings folder and as shell. The name is accepted once a module in it
  // mentions the setting.
  writeFileSync(join(root, 'chat.ts'), 'open(import.meta.env.VITE_KEFU_URI)')
  vi.stubEnv('PHONE_SHELL', root)
  expect(check(settings, root)).toBe(true)
})

test('a file whose first setting an editor has hidden behind a mark is named', () => {
  // No other settings are needed: the mark stops the reading before anything is counted as
  // missing.
  expect(() => check({}, withSettings('\uFEFFVITE_ICP=1\n'))).toThrow('.env is to be saved as UTF-8')
})

test('the table lists what the app reads, and the example file says what the table says', async () => {
  const readers = ['config', 'connection'].map((name) => readFileSync(`src/utils/${name}.ts`, 'utf8'))
  // Equal sets fail in both directions, for a setting that is read but not listed and for one that
  // is listed but not read.
  expect(new Set(readers.join().match(/VITE_\w+/g))).toEqual(new Set(Object.keys(known)))
  // With `-u` this writes the file, see `example`.
  await expect(example).toMatchFileSnapshot('../.env.example')
})
