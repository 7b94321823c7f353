// Checks the settings of a build for a real platform: what is missing, cut short or has the wrong form.
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { loadEnv } from 'vite'
import { forms, needed, settings as known } from './settingsTable.ts'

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
  const misspelt = [...written.keys()].filter((name) => !(name in known) && !ofShell.includes(name))
  // These don't arrive whole: "#" begins a comment, "$" stands for another setting.
  const cut = [...written].flatMap(([name, text]) =>
    name in process.env || text === settings[name] ? [] : [name],
  )
  const missing = Object.keys(needed).filter((name) => !settings[name])
  if (missing.length === Object.keys(needed).length && !cut.length) return false
  const faults = [
    ...misspelt.map((name) => [name, 'is none of the settings that .env.example lists']),
    ...missing.filter((name) => !cut.includes(name)).map((name) => [name, 'is missing']),
    ...cut.map((name) => [name, 'is cut short: put it in single quotes, and write \\$ for "$"']),
    ...Object.entries(known).flatMap(([name, [form]]) =>
      settings[name] && !forms[form].fits.test(settings[name])
        ? [[name, `is to be ${forms[form].what}`]]
        : [],
    ),
  ].map(([name = '', fault]) => `\n  ${name} ${fault}. ${known[name]?.[1] ?? ''}`)
  if (faults.length) throw new Error(`A build for a real platform needs other settings:${faults.join('')}`)
  return true
}
