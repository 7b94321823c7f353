// Rewards for watching a video to its end: registered with the server before it, claimed after it.
import type { Takes } from '@/api'
import { ClaimState, RewardCode, videoExchange, type Claimant, type SignedClaim } from '@/api/tasks'
import { readRecord } from '@/rules/json'
import { watchVideo } from '@/phone/video'
import { secondsSince } from '@/rules/calendar'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import {
  answerOf,
  confirmed,
  isLost,
  networkLost,
  postUrl,
  type AnswerOf,
  type Settled,
} from '@/utils/httpClient'
import { CreateGuid } from '@/utils/guid'
import { askAgain } from '@/components/base/askAgain'
import { showLoading, showNone } from '@/framework/toast'
import { session } from '@/utils/session'

interface RewardTexts {
  /** The video was closed early. */
  left: string
  /** Without these two the page shows the outcome. */
  credited?: string
  refused?: string
  /** The mask while it is claimed. */
  claiming: string
}

const claiming = '积分发放中'
const orderTexts = {
  left: '中途退出，无法领取绿色积分！',
  credited: '成功领取',
  refused: '领取失败',
  claiming,
}
const taskTexts = { left: '中途退出，请重新观看！', claiming }

interface RewardKind {
  texts: RewardTexts
  /** The claim names the user by the sign-in's `ExtensionCode`, not by id. */
  byKey?: boolean
  /** Other rewards wait for some seconds after it. */
  paced?: boolean
}

const orderReward: RewardKind = { texts: orderTexts }
const task: RewardKind = { texts: taskTexts, byKey: true, paced: true }

const kinds = {
  [RewardCode.order]: orderReward,
  [RewardCode.merchantOrder]: orderReward,
  [RewardCode.waybill]: { texts: { ...orderTexts, credited: '已经领取' } },
  [RewardCode.commissionOrder]: orderReward,
  [RewardCode.task]: task,
  [RewardCode.clockIn]: task,
  [RewardCode.welfareClockIn]: task,
  [RewardCode.chickenFeed]: { ...task, texts: { ...taskTexts, claiming: '添加饲料中' } },
  [RewardCode.storeWifi]: { texts: { left: '中途退出，无法连接WIFI！', claiming }, paced: true },
  [RewardCode.redPacket]: { texts: orderTexts, paced: true },
  [RewardCode.authorContact]: {
    texts: { left: taskTexts.left, credited: '解锁成功', refused: '领取失败', claiming },
  },
} satisfies Record<number, RewardKind>

/** The rewards that have a rewarded video. */
export type VideoReward = keyof typeof kinds

/** A wait after the last video of a kind; `text` gets the seconds that are left. */
export interface Gap {
  since: 'lastReward' | 'lastVideo' | 'lastClockIn'
  seconds: number
  text: (left: number) => string
}

export interface RewardOptions {
  /** What it is for: an order's number, a code's id. Everything else gets a new id. */
  RewardId?: string
  /** The step of a task that the video completes. */
  Complete?: number
  gap?: Gap
  texts?: Partial<RewardTexts>
  /** Names somebody else than the signed-in user: a store, an author. Their pages don't test `Result`. */
  user?: Claimant
  /** Takes the place of the signed claim, where another endpoint credits the reward. */
  redeem?: () => Promise<Credited | undefined>
  /** Runs when the server has allowed the video, just before it shows. */
  onStart?: () => void
  /** Runs when the server says that the day's limit is reached. */
  onUsedUp?: () => void
  /** The user has paid for it: where no video can be shown, it comes without one. */
  isPaidFor?: boolean
  /** For a video that only unlocks something: runs when it was watched, and also when none is to be had. */
  unlock?: () => void
}

const hasAnswered = (reply: Settled) => !isLost(reply)

export type Credited = AnswerOf<'ShopInfo/ExchangeCoin'>

let busy = false

/** Shows a video and claims its reward; resolves with what was credited. One reward at a time. */
export async function claimReward(
  code: VideoReward,
  options: RewardOptions = {},
): Promise<Credited | undefined> {
  if (watchVideo.missing && !options.isPaidFor) return void goWithout(options.unlock)
  if (busy || mustWait(options.gap)) return undefined
  busy = true
  try {
    return await claim(code, options)
  } finally {
    busy = false
  }
}

async function claim(Type: VideoReward, options: RewardOptions): Promise<Credited | undefined> {
  const kind: RewardKind = kinds[Type]
  const texts = { ...kind.texts, ...options.texts }
  const { RewardId = CreateGuid(), Complete } = options
  const { Id } = session.user

  const registration = await postUrl(
    'ShopInfo/GetExchangeInfo',
    { Type, RewardId, UserId: Id },
    { loading: '广告加载中', quiet: true },
  )
  const registered = await confirmed(registration, {
    accepted: ({ Key, EType }) => !!Key || EType === ClaimState.usedUp,
  })
  const { unlock } = options
  if (unlock && (!registered || registered.EType === ClaimState.usedUp)) return void unlock()
  if (!registered) return undefined
  if (registered.EType === ClaimState.usedUp) {
    options.onUsedUp?.()
    return void showNone('请明天再来领取')
  }
  options.onStart?.()
  if (!watchVideo.missing && !(await watchToEnd(texts.left, unlock))) return undefined
  if (kind.paced) globalData.lastVideo = Date.now()

  const user =
    options.user ?? (kind.byKey ? { ExtensionCode: session.account.ExtensionCode } : { UserId: Id })
  const request = { ...user, Type, RewardId, Key: registered.Key ?? '', Complete }
  const credited = await (options.redeem ?? (() => redeem(request, texts, !options.user)))()
  if (kind.paced) globalData.lastReward = Date.now()
  if (credited) showNone(texts.credited)
  return credited
}

/** Without a success, a toast has said why. */
async function redeem(request: ClaimRequest, { claiming, refused }: RewardTexts, tested: boolean) {
  const close = showLoading(claiming)
  const { credited, last, again } = await exchange(request, tested)
  close()
  if (isLost(last)) showNone(networkLost)
  else if (!credited) showNone([!again && refused, last?.Info].filter(Boolean).join('：'))
  return credited
}

type ClaimRequest = Takes<'ShopInfo/MiniOrderInfo'>

interface Exchange {
  credited?: Credited
  last: Settled
  /** An earlier answer got lost: a refusal may mean that the reward was credited then. */
  again?: boolean
}

/**
 * Fetches the server's signed claim and hands it back as it came: it counts once, so a lost answer is asked for again.
 * `tested`: only a true `Result` credits it.
 */
export async function exchange(request: ClaimRequest, tested?: boolean): Promise<Exchange> {
  const signed = await askAgain(() => postUrl('ShopInfo/MiniOrderInfo', request), hasAnswered)
  const { Json, Credit_integral } = answerOf(signed) ?? {}
  const claim = readRecord<SignedClaim>(Json)
  if (!claim) return { last: signed }
  const { OrderInfo, SHA256Value, UUID } = claim
  const handBack = { OrderInfo, SHA256Value, UUID, ECType: videoExchange, IsApp: true } as const
  let tries = 0
  const last = await askAgain(() => {
    tries++
    return postUrl('ShopInfo/ExchangeCoin', handBack, { tested })
  }, hasAnswered)
  const answer = answerOf(last)
  return { credited: answer && { Credit_integral, ...answer }, last, again: tries > 1 }
}

/** Where no video can be shown, what it would only unlock is open; what it would earn can't be had. */
const goWithout = (unlock = () => showNone(watchVideo.missing, 3000)) => unlock()

/** False, after a toast, when the rewarded video was left early or could not be shown. */
export async function watchToEnd(leftText: string, unlock?: () => void): Promise<boolean> {
  if (watchVideo.missing) {
    goWithout(unlock)
    return false
  }
  const outcome = await watchVideo(config.adReward)
  if (unlock && outcome !== 'left') unlock()
  else if (outcome !== 'ended') showNone(outcome === 'left' ? leftText : '广告暂时无法播放，请稍后再试', 3000)
  return outcome === 'ended'
}

/** True, after a toast, while the gap lasts. */
export function mustWait(gap?: Gap): boolean {
  if (!gap || !globalData[gap.since]) return false
  const left = gap.seconds - secondsSince(globalData[gap.since], Date.now())
  if (left > 0) showNone(gap.text(left))
  return left > 0
}

/** A video before something that it doesn't pay for: true to go on, also when none can be shown. */
export async function watchVideoFirst({
  left,
  slot = config.MpadReward,
}: {
  left: string
  slot?: string
}): Promise<boolean> {
  if (watchVideo.missing) return true
  const outcome = await watchVideo(slot)
  if (outcome === 'left') showNone(left, 3000)
  return outcome !== 'left'
}
