// Checks the settings of a build for a real platform: what is missing, cut short or has the wrong form.
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { loadEnv } from 'vite'

const example = readFileSync(new URL('../.env.example', import.meta.url), 'utf8')
const known = new Set(example.match(/VITE_\w+/g))
/** The settings that `.env.example` doesn't comment out, each with the line above it: its use, and what the app adds. */
const needed = new Map(
  [...example.matchAll(/^(?:# (.*)\n)?(VITE_\w+)=/gm)].map(([, about = '', name = '']) => [name, about]),
)
const pictures = [...known].filter((name) => /(?<!AD)_(IMAGE|IMAGE_GUEST|ICON|PICTURE|BANNER|QR)$/.test(name))

const host = String.raw`[\w.-]+(:\d+)?`

const forms: { what: string; fits: RegExp; names: string[] }[] = [
  {
    what: 'a whole address without "/" at its end, such as https://api.shop.example',
    fits: /^https?:\/\/[^\s/?#]+(\/[^\s/?#]+)*$/,
    names: [
      'VITE_OCR_HOST',
      'VITE_OCR_GATEWAY_HOST',
      'VITE_FILE_SERVICE_HOST',
      'VITE_BANK_DIRECTORY_HOST',
      'VITE_WECHAT_ARTICLE_HOST',
      'VITE_WECHAT_VOICE_HOST',
      'VITE_MARKET_OFFER_HOST',
    ],
  },
  {
    what: 'a whole address, such as https://api.shop.example',
    fits: /^https?:\/\/[^\s/?#]+[^\s?#]*$/,
    names: ['VITE_BASE_URL', 'VITE_UPLOAD_HOST', 'VITE_CLOSE_ACCOUNT_URL'],
  },
  {
    what: 'the address of a picture, such as https://img.shop.example/a.png',
    fits: /^(https?:\/)?\/\S+$/,
    names: pictures,
  },
  {
    what: 'the address of a folder with "/" at its end, such as https://img.shop.example/farm/',
    fits: /^(https?:\/)?\/\S+\/$/,
    names: ['VITE_FARM_BANNERS'],
  },
  {
    what: 'a whole link, such as https://shop.example/app',
    fits: /^[a-z][\w+.-]*:\/\/\S+$/i,
    names: [
      'VITE_APP_MARKET',
      'VITE_APP_STORE',
      'VITE_SUBSCRIBE_ARTICLE',
      'VITE_APP_DOWNLOAD',
      'VITE_KEFU_URL',
      'VITE_MERCH_KEFU_URL',
      'VITE_HELP_KEFU_URL',
    ],
  },
  {
    what: 'a host alone, such as img.shop.example',
    fits: RegExp(`^${host}$`),
    names: ['VITE_MAIN_BUCKET_HOST', 'VITE_STORE_BUCKET_HOST', 'VITE_WORK_WEB_HOST'],
  },
  {
    what: 'hosts alone, such as shop.example,www.shop.example',
    fits: RegExp(`^${host}(,${host})*$`),
    names: ['VITE_WEB_HOSTS'],
  },
  {
    what: 'a phone number',
    fits: /^\+?\d[\d -]+$/,
    names: ['VITE_SERVICE_PHONE', 'VITE_PARCEL_HOTLINE'],
  },
]

/** What a line of a settings file means: "#" begins a note only after a space and before one. */
function meant(text: string): string {
  const quoted = /^(['"`])(.*?)\1\s*(#.*)?$/.exec(text.trim())
  return (quoted?.[2] ?? text.replace(/\s#(\s.*)?$/, '').trim()).replaceAll('\\$', '$')
}

/** What the settings files say, by name. */
function readFiles(root: string, mode: string): Map<string, string> {
  const written = new Map<string, string>()
  for (const name of ['.env', '.env.local', `.env.${mode}`, `.env.${mode}.local`]) {
    const file = join(root, name)
    if (!existsSync(file)) continue
    const content = readFileSync(file, 'utf8')
    // Whatever follows such a mark up to the first setting would be lost, in UTF-16 the whole file.
    if (/^[\uFEFF\uFFFD]/.test(content))
      throw new Error(`${name} is to be saved as UTF-8 without a byte order mark.`)
    for (const [, setting = '', text = ''] of content.matchAll(
      /^[ \t]*(?:export\s+)?(VITE_\w+)[ \t]*=(.*)$/gm,
    ))
      written.set(setting, meant(text))
  }
  return written
}

/** A phone shell's modules may have settings of their own. */
function shellSettings(shell = process.env.PHONE_SHELL): string[] {
  if (!shell) return []
  return readdirSync(shell, { recursive: true, encoding: 'utf8' })
    .filter((name) => /\.(ts|vue)$/.test(name))
    .flatMap((name) => readFileSync(join(shell, name), 'utf8').match(/VITE_\w+/g) ?? [])
}

/** True when the settings describe a real platform, false without any. Throws when they can't work. */
export function checkSettings(root: string, mode: string): boolean {
  const settings = loadEnv(mode, root)
  const written = readFiles(root, mode)
  const ofShell = shellSettings()
  const misspelt = [...written.keys()].filter((name) => !known.has(name) && !ofShell.includes(name))
  // These don't arrive whole: "#" begins a comment, "$" stands for another setting.
  const cut = [...written].flatMap(([name, text]) =>
    name in process.env || text === settings[name] ? [] : [name],
  )
  const missing = [...needed.keys()].filter((name) => !settings[name])
  if (missing.length === needed.size && !cut.length) return false
  const faults = [
    ...misspelt.map((name) => [name, 'is none of the settings that .env.example lists']),
    ...missing.filter((name) => !cut.includes(name)).map((name) => [name, 'is missing']),
    ...cut.map((name) => [name, 'is cut short: put it in single quotes, and write \\$ for "$"']),
    ...forms.flatMap(({ names, fits, what }) =>
      names
        .filter((name) => settings[name] && !fits.test(settings[name]))
        .map((name) => [name, `is to be ${what}`]),
    ),
  ].map(([name = '', fault]) => `\n  ${name} ${fault}. ${needed.get(name) ?? ''}`)
  if (faults.length) throw new Error(`A build for a real platform needs other settings:${faults.join('')}`)
  return true
}
