// The browser for tests and measurements: the one that `CHROME_PATH` names, else the one from the npm package.
export async function findBrowser(): Promise<{ executablePath: string }> {
  if (process.env.CHROME_PATH) return { executablePath: process.env.CHROME_PATH }
  // Makes the package unpack its own system libraries as well.
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs22.x'
  // Chromium otherwise adds these while its other threads read the environment, which now and then crashes its start.
  process.env.FC_FONTATIONS ??= '1'
  process.env.DBUS_SESSION_BUS_ADDRESS ??= 'disabled:'
  const { default: chromium } = await import('@sparticuz/chromium')
  // Not with the package's own flags: under `--single-process` all test files share one `localStorage`.
  return { executablePath: await chromium.executablePath() }
}
