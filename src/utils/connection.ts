// The settings that the first call needs. The built page itself holds them, readable for everybody: no others go in here.

/** The API's address, with one "/" at its end. */
const api = (given?: string) => (given || `${location.origin}/api`).replace(/\/*$/, '/')

export const connection = {
  /** Sends all calls to `TestURL`. */
  IsDebug: import.meta.env.VITE_IS_DEBUG === 'true',
  TestURL: api(import.meta.env.VITE_TEST_URL),
  BaseURL: api(import.meta.env.VITE_BASE_URL),

  // Names of the device store's keys.
  UserInfo: 'WXUSERAllDATA',
  Token: 'YOZSTALL',
} as const
