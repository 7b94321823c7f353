// The kinds of notices that a user takes, as the user record's `Message` lists them.
import type { UserInfo } from '@/api/account'

/** Who has never chosen gets all of these. */
const atFirst = '[0,1,2,3,4,5,6,7]'

export const noticeKinds = (Message: string): number[] =>
  (String(Message || atFirst).match(/\d/g) ?? []).map(Number)

/** What the app tells by itself, with the platform's offers and tasks. Visitors take none. */
export const takesOffers = ({ Id, Message }: Pick<UserInfo, 'Id' | 'Message'>): boolean =>
  !!Id && noticeKinds(Message).includes(5)
