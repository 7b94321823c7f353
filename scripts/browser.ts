// The browser for tests and measurements: the one that `CHROME_PATH` names, else on Linux the one from the npm package, and
// elsewhere an installed Chrome or Edge.
import { existsSync } from 'node:fs'

const { LOCALAPPDATA = '', ProgramFiles = '', 'ProgramFiles(x86)': olderPrograms = '' } = process.env

const installed: Partial<Record<NodeJS.Platform, string[]>> = {
  darwin: ['Google Chrome', 'Microsoft Edge'].map(
    (name) => `/Applications/${name}.app/Contents/MacOS/${name}`,
  ),
  win32: [ProgramFiles, olderPrograms, LOCALAPPDATA].flatMap((folder) => [
    `${folder}\\Google\\Chrome\\Application\\chrome.exe`,
    `${folder}\\Microsoft\\Edge\\Application\\msedge.exe`,
  ]),
}

export async function findBrowser(platform = process.platform): Promise<{ executablePath: string }> {
  if (process.env.CHROME_PATH) return { executablePath: process.env.CHROME_PATH }
  if (platform !== 'linux') {
    const executablePath = installed[platform]?.find(existsSync)
    if (!executablePath)
      throw new Error('The tests need Chrome or Edge: install one, or name it in CHROME_PATH.')
    return { executablePath }
  }
  // Makes the package unpack its own system libraries as well.
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs22.x'
  // Chromium otherwise adds these while its other threads read the environment, which now and then crashes its start.
  process.env.FC_FONTATIONS ??= '1'
  process.env.DBUS_SESSION_BUS_ADDRESS ??= 'disabled:'
  const { default: chromium } = await import('@sparticuz/chromium')
  // Not with the package's own flags: under `--single-process` all test files share one `localStorage`.
  return { executablePath: await chromium.executablePath() }
}
