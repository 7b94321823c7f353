// What passes between the local backend and the browser's stand-ins for a phone. The platform has no such endpoints.
import type { Outcome } from './reply'

/** A push notice. */
export interface Notice {
  title: string
  content: string
  icon?: string
  payload: {
    session_id: string
    /** Empty or null where the notice only informs. */
    page: string | null
    /** Chooses the sound; it may differ from the title that is shown. */
    title?: string | null
    type?: string
    price?: number
    isclock?: boolean
    /** Tells the app's own notices from pushes. */
    mark?: string
  }
}

export interface BackstageEndpoints {
  /** The user paid in WeChat or Alipay: `order` is what the payment service was handed. */
  'Backstage/Paid': { takes: { order: object | string }; answers: Outcome }
  /** The user is back from a mini program, which handed back `outcome`. */
  'Backstage/Program': { takes: { program: string; path?: string; outcome?: string }; answers: Outcome }
}
