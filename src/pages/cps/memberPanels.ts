// The panels about the user's own subsidies, shop, team and day.
import { MerchantShopGoods } from '@/api/levels'
import type { JumpItem } from '@/api/home'
import { BuyMode } from '@/api/goods'
import { OrderTab } from '@/api/orders'
import { appSignIn, clockInsEachHalfDay } from '@/api/tasks'
import { dailyRow, followItem, row, serverRow, videoRow, type Panel } from '@/components/tasks/taskSheet'
import { followAccount } from '@/components/links/miniProgram'
import { joinMeeting } from '@/components/tasks/joinMeeting'
import { openPage } from '@/framework/navigation'
import { subtract, wanText } from '@/rules/money'
import { claimableSubsidy, earnsSubsidy, isMorning, missingPoints, watchedMinutes } from '@/rules/tasks'
import { globalData } from '@/utils/globalData'
import { serverNow, submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { inviteFriend, openInvited } from './invitations'
import { claimConsumption, claimStartUp, clockInNow, signInToday } from './rewards'
import { boutiqueTier, buyTier, enterShop, openCollecting, pickGoods, shareMyShop } from './shop'
import type { SubsidyTab } from './tab'

/**
 * The wording and the income are worked out once per call and closed over by `rows`, so fresh
 * figures appear only when the panel is built again. Both claim rows stay on show below the
 * threshold too: `ripe` changes what they say, and whether a claim goes through is settled after
 * the tap, in `claimConsumption` and `claimStartUp`.
 */
export function claims(tab: SubsidyTab): Panel {
  const tasks = tab.tasks.record
  const { SDevote_integral = 0, XDevote_integral = 0 } = tasks
  const ripe = earnsSubsidy(tasks)
  // Floored at zero before it is formatted: 8 less 5 shows as 3, while 5 less 8 shows as 0 and not
  // as -3. A missing figure counts as 0.
  const income = `${wanText(Math.max(0, subtract(SDevote_integral, XDevote_integral)))}元`
  // A line is either plain text or an array of parts, which lets a figure stand as a part of its
  // own between the words around it.
  const incomeLines = ripe
    ? [['今天可以领取收益', income], '我的收益可申请提现/消费投资']
    : [
        ['本月积分满13个，领取收益', income],
        ['本月积分还差：', missingPoints(tasks), '个，加油，亲！'],
      ]
  return {
    title: '积分与补贴',
    // `dailyRow` takes the done flag first, then the text for the done state, then the row itself,
    // so a claim already made is told from the task record and not from anything kept here.
    rows: () => [
      row(
        'gift',
        '什么是积分礼券？',
        ['礼券可以到礼券商城免费兑换商品', '礼券有效期12个月，以登录时间为准'],
        '兑换礼品',
        () => openPage('pagesNewShop/upgrade/jifen', { ism: BuyMode.vouchers }),
        'blue',
      ),
      dailyRow(
        tasks.IsChuanye,
        '已领取',
        row('coins', ripe ? '领取消费补贴收益' : '什么是消费补贴？', incomeLines, '领取收益', () =>
          claimConsumption(tab),
        ),
      ),
      dailyRow(
        tasks.Islinqu,
        '已领取',
        row(
          'rocket',
          ripe ? '领取创业补贴收益' : '什么是创业补贴？',
          [['今日最高可领取消费金：', claimableSubsidy(tasks), '元'], '消费金可用于日常购物/消费投资'],
          '领消费金',
          () => claimStartUp(tab),
        ),
      ),
      videoRow(
        row(
          'leaf',
          '消费全返绿色积分',
          ['绿色积分可以兑换创业补贴', '绿色积分还可以兑换消费补贴'],
          '领取积分',
          () => openPage('pagesOrder/index/index', { state: OrderTab.all }),
        ),
      ),
      row(
        'boutique',
        '什么是柚商积分?',
        [
          ['当前柚商积分：', tab.member.record.FDevote_integral ?? 0, '个'],
          '主要用于提取柚商商品/实体服务等',
        ],
        '商品提货',
        () => openPage('pagesNewShop/upgrade/caigou'),
        'blue',
      ),
      row(
        'wallet',
        '我的收益提现',
        ['账户余额可点此申请提现', '消费金不支持提现，支持消费/投资'],
        '提现收益',
        () => openPage('pagesMember/balance/index'),
        'blue',
      ),
    ],
  }
}

/**
 * Both shop rows share one handler, because `enterShop` itself finds the missing step: without a
 * shop it opens the name and logo dialog, and with a shop whose owner has yet to turn regular it
 * shows that panel.
 */
export function myShop(tab: SubsidyTab): Panel {
  const { IsBusiness, IsJinPin } = tab.member.record
  const enter = () => enterShop(tab)
  return {
    title: '我的小店',
    // A condition that fails leaves `false` in the array instead of a row, so whoever reads `rows`
    // has to pass over such entries.
    rows: () => [
      row('link', '小店链接', ['转发小店链接到微信'], '分享小店', () => shareMyShop(tab)),
      IsBusiness
        ? row('shop', '进入小店', ['点击进入您的店铺'], '进入店铺', enter)
        : row('shop', '免费开小店', ['邀请2个人成为电商团长，即可申请'], '开设店铺', enter),
      !IsJinPin &&
        row('boutique', '升级精品店', ['店铺商品可选200件商品,升级200件'], '升精品店', () =>
          buyTier(tab, boutiqueTier),
        ),
      row('manager', '升级豪华店', ['可选500件商品到店上传自己商品'], '升豪华店', () =>
        openPage('pagesOrder/goods/goods', { id: MerchantShopGoods.android }),
      ),
      row(
        'poster',
        '聚合收款码',
        ['拥有执照即可申请,九大营销免费用', '代理转介绍无限裂变代理和团长拓客'],
        '开通收款',
        () => openCollecting(tab),
      ),
    ],
  }
}

/**
 * Fixed rows surround the server's offers here, and the member record decides which of the closing
 * rows apply.
 */
export function selection(tab: SubsidyTab): Panel {
  // NaN stands for an unknown count because every comparison with it is false. With 0 as the
  // default, a boss whose count is missing would be told that one more manager is needed.
  const { IsJinPin, IsBoss, JoinNum = NaN } = tab.member.record
  // `index` counts within the server's items, not within the panel, so the two fixed rows ahead of
  // them don't shift it. Item 0 is the special one: owners of the boutique tier go from it to the
  // picking page, and others get the same purchase offer with another button and look. Later items
  // offer the tier whether or not the user has it.
  function listed(item: JumpItem, index: number) {
    const offer = serverRow(item, () => buyTier(tab, boutiqueTier))
    if (index) return offer
    // The spread comes first so that the new button and look replace those of `serverRow`, while
    // its tap handler stays.
    return IsJinPin
      ? serverRow(item, () => openPage('pagesMemberShop/jingpinxuanhuo/jingpinxuanhuo'))
      : { ...offer, button: '开通选货', look: 'blue' as const }
  }
  return {
    title: '小店选货',
    listed: true,
    // The closing rows are independent tests, not a chain. A boss with a count of 2 sees only the
    // middle one, a boss with 3 only the last, and a user who is no boss but has 3 sees the first
    // and the last.
    rows: (items) => [
      row('settings', '小店设置', ['邀请2个店长，成为老板设置小店'], '设置店铺', tab.editShop),
      row('basket', '小店选货', ['1000万商品先选先得，选完为止'], '开始选货', () => pickGoods(tab)),
      ...items.map(listed),
      !IsBoss &&
        row('manager', '成为电商团长', [['分享2个好友开店，奖励', '10-100元/人']], '去邀请', inviteFriend),
      !!IsBoss &&
        JoinNum < 3 &&
        row('rocket', '开启电商生意', [['再邀请1个店长，开启您的', '电商生意']], '去邀请', inviteFriend),
      JoinNum >= 3 &&
        row(
          'invite',
          '开启电商增员',
          [['所有员工开店，发放工资', '10元/人/月']],
          '去增员',
          inviteFriend,
          'blue',
        ),
    ],
  }
}

/**
 * The server's `act_bg` is laid over the finished row as its style, so it wins over a style that
 * `serverRow` may have set.
 */
const styledRows = (items: JumpItem[]) =>
  items.map((item) => ({ ...serverRow(item, followItem), style: item.act_bg }))

export const serverList = (title: string): Panel => ({ title, listed: true, rows: styledRows })

/**
 * A constant, unlike the panels built from the tab, as it needs only the session. The subscription
 * is read inside `rows`, hence at each call and not when the module loads.
 */
export const customers: Panel = {
  title: '我的顾客',
  listed: true,
  // `session.refresh` runs only after `followAccount` has resolved, so that the flag tested here
  // can be up to date the next time the rows are made. If following rejects, no refresh takes
  // place.
  rows: (items) => [
    ...styledRows(items),
    !session.user.PubNumberSubscribe &&
      row('bell', '关注公众号', ['接受订单售后顾客访问等信息通知'], '去关注', () =>
        followAccount().then(session.refresh),
      ),
  ],
}

/**
 * The two chat rows open the same page in different ways: the mentor by `user_id`, the group by a
 * `conversation_id` with the prefix `group_`, so group 57 becomes `group_57`. Each shows only when
 * its id is there.
 */
export function team({ member }: SubsidyTab): Panel {
  const { IsBoss, ImUid, BossGroupId } = member.record
  return {
    title: '我的团队',
    rows: () => [
      row(
        'team',
        '邀请列表',
        ['查看-我邀请的伙伴列表'],
        IsBoss ? '去查看' : '去邀请',
        () => openInvited(IsBoss),
        'team',
      ),
      !!ImUid &&
        row(
          'chat',
          '咨询我的导师',
          ['让您的导师教你如何创业'],
          '呼导师',
          () => openPage('pagesChat/chat/index', { user_id: ImUid }),
          'team',
        ),
      !!BossGroupId &&
        row(
          'wechat',
          '进入导师事业群',
          ['点击进入导师事业群，进行创业交流'],
          '进入群',
          () => openPage('pagesChat/chat/index', { conversation_id: `group_${BossGroupId}` }),
          'team',
        ),
    ],
  }
}

/**
 * The reload follows a refusal as well as a success. It must come after the request, since `daily`
 * takes the new meeting number from the member record to show the row that joins it.
 */
async function createMeeting({ member }: SubsidyTab) {
  const created = await submit('Awork/CreateMeeting', { Id: session.user.Id }, { loading: '正在创建' })
  if (created) showNone('会议创建成功')
  await member.reload()
}

/**
 * Two records meet here: sign-in, clock-ins and videos come from the task record, the meeting from
 * the member record.
 */
export function daily(tab: SubsidyTab): Panel {
  const { QiandaoLog, IsAd, IsRenwu, ReuwuNum = 0, IsMyFriend } = tab.tasks.record
  const member = tab.member.record
  const earned = earnsSubsidy(member) ? '消费积分' : '本月积分'
  return {
    title: '每日任务',
    ad: !member.MeetId,
    // Time and watched minutes are read as the rows are made, so the morning clock-in drops out on
    // the first call after the morning by `serverNow`. The meeting rows are separate: joining
    // needs a `MeetId`, while an administrator can create one whether or not a number exists.
    rows: () => [
      dailyRow(
        QiandaoLog?.includes(appSignIn),
        '已签到',
        row('signIn', '签到打卡', [['看视频签到，绿色积分', '+1']], '签到', () => signInToday(tab)),
      ),
      IsAd !== 1 &&
        isMorning(serverNow()) &&
        dailyRow(
          IsRenwu,
          '已打卡',
          row(
            'clockIn',
            '上午打卡',
            [['看视频', `${ReuwuNum}/${clockInsEachHalfDay}`, `次，${earned}`, '+0.2']],
            '打卡',
            () => clockInNow(tab),
          ),
          tab.paidClockIns.value,
        ),
      dailyRow(
        IsMyFriend,
        '还想看',
        row(
          'video',
          '看视频十分钟',
          [['已经观看', `${watchedMinutes(globalData.feedSecondsLeft)}/10`, '分钟，绿色积分', '+2']],
          '去观看',
          () => openPage('pagesCart/adpage/adpage'),
        ),
      ),
      !!member.MeetId &&
        row('meeting', '企业腾讯会议', [`当前会议号：${member.MeetId},新人专场`], '进会议', () =>
          joinMeeting(member),
        ),
      session.user.IsAdmin &&
        row('activity', '创建预约会议', [`当前会议号：${member.MeetId || '暂未创建'}`], '建会议', () =>
          createMeeting(tab),
        ),
    ],
  }
}
