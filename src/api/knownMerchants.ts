// The two merchants that the app names by their Ids.

/**
 * The platform itself, as merchant and as referrer: its administrator owns what belongs to no other merchant, such as
 * stores that nobody has claimed.
 */
export const platformId = 1

/** The online shop under which users act, and whose 柚商 scheme applies, where no other merchant is named. */
export const defaultMerchId = 3
