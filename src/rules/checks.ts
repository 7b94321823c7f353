// What a form or a buy button tests before it sends: the first problem wins.

/** [truthy for a problem, the text of its toast, a page to open with it] */
export type Check<Route = never> = [problem: unknown, text: string, route?: Route]

export const firstProblem = <Route = never>(checks: Check<Route>[]): Check<Route> | undefined =>
  checks.find(([problem]) => problem)

/**
 * A new sign-in password has 6 to 18 characters of at least two kinds among digits, letters and all others. Its fields have
 * no limit of their own: what they cut unseen, its owner would type in full at the next sign-in.
 */
export const isPassword = (text: string): boolean =>
  text.length >= 6 && text.length <= 18 && !/^(\d+|[a-z]+|[^\da-z]+)$/i.test(text)

export const passwordRule = '密码长度6~18位，数字、字母、字符至少包含两种'

/** Region, day of birth, serial number and check digit, which is left to the server. */
export const isIdNumber = (text: string): boolean =>
  /^[1-9]\d{5}(18|19|20|3\d)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/.test(text)
