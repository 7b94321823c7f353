// The browser for tests and measurements: a named one, an installed one, else the one from the npm package.
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

function installed(): string | undefined {
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of names) {
      try {
        accessSync(join(folder, name), constants.X_OK)
        return join(folder, name)
      } catch {
        // not here
      }
    }
  }
}

export async function findBrowser(): Promise<{ executablePath: string; args: string[] }> {
  const found = process.env.CHROME_PATH ?? installed()
  if (found) return { executablePath: found, args: [] }
  // Makes the package unpack its own system libraries as well.
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs22.x'
  const { default: chromium } = await import('@sparticuz/chromium')
  return { executablePath: await chromium.executablePath(), args: chromium.args }
}
