// The small amounts that come out of the wallet once a day, each after its task and a video.
import { PendingTask } from '@/api/pendingTask'
import { DailyTier, type WalletTerms } from '@/api/withdrawals'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { visitMiniProgram } from '@/components/links/miniProgram'
import { memberLevels } from '@/rules/member'
import { globalData } from '@/utils/globalData'
import { NoticeOpens, notify } from '@/utils/push'

/**
 * Partial, because nothing is known until the server has answered; readers supply their own
 * defaults.
 */
type Terms = Partial<WalletTerms>

/**
 * A tile and the rules behind it. `usedToday` and `done` hold names of fields in the terms, not
 * values, so the same constant list serves whatever terms are loaded.
 */
export interface Tier {
  title: string
  /** As the tile shows it. */
  price: number | string
  /** Missing for the full withdrawal. */
  MType?: DailyTier
  /** Withdrawn whatever the tile shows. */
  fixedAmount?: number
  /**
   * While this field is set the tier is refused until tomorrow; a successful withdrawal sets it
   * locally.
   */
  usedToday?: keyof Terms
  /** Fills the tile. */
  done?: keyof Terms
  /** Leads to the task while that isn't done. */
  startTask?: (terms: Terms) => unknown
}

const taskText = (task: string, watched = 0) =>
  `完成${task}增加提现1次，观看5次广告，当前已经观看：${watched}次，点击确定观看`

/**
 * Declining the dialog ends it with neither visit nor notice. The visit isn't awaited, so the
 * notice is raised without waiting for the mini program.
 */
async function checkInByMiniProgram({ MiJihuo, MemberLevel = 0 }: Terms) {
  if (!(await ask(taskText('小程序打卡', MiJihuo), { title: '小程序打卡任务' }))) return
  void visitMiniProgram(`/pages/cps/index?butie=1&isad=${PendingTask.clockIn}`)
  // Undefined above the last level, and then the notice promises points instead of a level. A
  // member without a level counts as 0 and is offered `memberLevels[1]`.
  const nextLevel = memberLevels[MemberLevel + 1]
  notify({
    title: nextLevel ? `打卡领取${nextLevel}` : '打完卡绿色积分+5',
    content: nextLevel ? `好消息：打完卡可以免费领取${nextLevel}` : '打完卡增加绿色积分5个，天天打天天领！',
    icon: '/static/center/butie.png',
    route: 'pages/index/index',
    session_id: NoticeOpens.asTab,
  })
}

/**
 * The pending task is set before the page opens, so that it is already there when the page starts.
 */
async function checkInByApp({ ReuwuNum }: Terms) {
  if (!(await ask(taskText('APP打卡任务', ReuwuNum), { title: 'APP打卡任务' }))) return
  globalData.pendingTask = PendingTask.clockIn
  openPage('pages/cps/index')
}

/**
 * The order is part of the data, for `tiersOf` matches the server's list by index: a new tier in
 * the middle would shift the titles and prices behind it. The first tier has no task, so its tile
 * fills by the withdrawal itself. The last has no `MType`, which marks it as the full withdrawal.
 */
const tiers: Tier[] = [
  {
    title: '无提现门槛',
    price: 0.3,
    MType: DailyTier.free,
    fixedAmount: 0.3,
    usedToday: 'IsWMKTx',
    done: 'IsWMKTx',
  },
  {
    title: '小程序打卡',
    price: 0.5,
    MType: DailyTier.miniProgram,
    usedToday: 'IsMiniTx',
    done: 'IsMiJihuo',
    startTask: checkInByMiniProgram,
  },
  {
    title: 'APP打卡',
    price: 0.5,
    MType: DailyTier.app,
    usedToday: 'IsAppTx',
    done: 'IsRenwu',
    startTask: checkInByApp,
  },
  {
    title: '观看完视频',
    price: 1,
    MType: DailyTier.video,
    usedToday: 'IsVideoTx',
    done: 'IsMyFriend',
    startTask: () => openPage('pagesCart/adpage/adpage'),
  },
  {
    title: '寄快递1次',
    price: 2,
    MType: DailyTier.parcel,
    usedToday: 'IsKuaiTx',
    done: 'KdCount',
    startTask: () => openPage('pagesKuaidi/index/index'),
  },
  { title: '余额超50元', price: '全额提现' },
]

/** The server's titles and prices go by position; where it has none, the app's own stay. */
export const tiersOf = ({ tilist }: Terms): Tier[] =>
  tiers.map((tier, index) => {
    // Title and price are taken together from one source. The rest stays the app's, so the first
    // tier pays out 0.3 even if the server shows another price. The copy keeps the shared list
    // unchanged.
    const { title, price } = tilist?.[index] ?? tier
    return { ...tier, title, price }
  })

/**
 * False for a tier that names no `done` field. Counters work as well as flags: a `KdCount` of 0 is
 * not done, 1 is.
 */
export const isDone = ({ done }: Tier, terms: Terms) => !!done && !!terms[done]

/**
 * Terms that haven't arrived print as 0, not as "undefined".
 */
export const rulesText = ({ Withdraw = 0, WeiCount = 0, WeiXinLimit = 0 }: Terms) =>
  [
    '　　柚栈所有收益均来自平台消费补贴赠送，补贴收益提现需要满足以下条件进行：',
    '',
    '1、不满50元，每日以任务形式进行小额提现',
    '2、超过50元，需开通初级店长以上申请提现',
    `3、提现请以${Withdraw}元倍数申请，每日限提${WeiCount}次`,
    `4、提现到支付宝金额不得超过${WeiXinLimit}元`,
    '5、提现收益每5000元，需向平台开具发票',
    '6、年收益满9万以上，需办理电商执照',
    '',
    '注意：提现技术服务费+税费=10%，用户提现时自动扣取，用户收益每满5000元向柚栈提供收益发票，提交发票后，平台返还税务补贴！',
  ].join('\n')
