// Rewards for watched videos: a claim is opened before the video and credited after it.

export interface Claim {
  Key: string
  UserId: number
  /** A `RewardCode`. */
  Type: number
  /** An order number, a WiFi code's id, or a random id. */
  RewardId: string
  /** The step of a task that the video completes. */
  Complete: number
  /** "2026-05-01" */
  date: string
  credited: boolean
  /** Green points that it brought for an order, less what refunds took back. */
  points?: number
}

export const rewardTables = () => ({
  claims: [] as Claim[],
})
