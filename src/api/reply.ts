// What the endpoints of all topics have in common.

/** In the `answers` of an endpoint that says by `Result` whether it succeeded; `untested` lists all others. */
export interface Outcome {
  Result: boolean
}

/** In the `answers` of an endpoint where some pages need a true `Result`, and others don't. */
export interface MaybeOutcome {
  Result?: boolean
}

/** What any reply may carry, a refusal too. */
export interface Envelope {
  /** The text to show, mostly the reason for a refusal. */
  Info?: string
  /** Marks particular refusals. */
  Code?: string | number
  ServerTime?: string
}

/** In the `takes` of a list. `PageIndex` starts at 1. */
export interface PageRequest {
  PageIndex: number
  PageSize: number | string
}

/** In the `answers` of a list that tells how many pages it has. */
export interface Paged {
  TotalPage: number
}

/** The `takes` of an endpoint that needs no fields. */
export type NoFields = Record<string, never>
