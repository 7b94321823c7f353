/** `isad`: the task that one page leaves for the next. */
export const PendingTask = { none: 0, clockIn: 1, signIn: 3, videos: 5, claims: 6, claimsAlone: 8 } as const
export type PendingTask = (typeof PendingTask)[keyof typeof PendingTask]
