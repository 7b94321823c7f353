// The newcomer tutorial and the clock-in rules, with their voice courseware.
import { HelpKind, type HelpEntry } from '@/api/assistant'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { number } from '../core/fields'
import { noResult, open, refuse, type Topic } from '../core/topic'

/** There is no speech synthesis here: one recorded clip stands for every courseware. */
const courseware = '/static/cell/qitajifeng.mp3'

type Lesson = [Title: string, text: string, media?: Partial<HelpEntry>]

/**
 * The texts end up inside HTML paragraphs, so tags such as <b> take effect. Entries without media
 * get no picture and no clip.
 */
const lessons: Record<number, Lesson[]> = {
  [HelpKind.earnCentre]: [
    [
      '每天怎样领取积分？',
      '点击页面上方的五个任务，看完视频即可领取积分。每个任务还有签到和小程序积分，全部完成后有专属优惠。',
      { limp3: courseware },
    ],
    ['积分怎样变成工资？', '本月积分达到<b>13万</b>后，每次打卡得到的都是消费补贴，老板每天可以领取。'],
    [
      '怎样成为老板？',
      '邀请两位伙伴注册即可成为老板，之后邀请的伙伴就是您的员工。',
      { litpic: '/static/banner/shopshare.jpg' },
    ],
    ['怎样提升Vip等级？', '点击“升级”，用工资支付升级费用。等级越高，每天可领取的创业补贴越多。'],
  ],
  [HelpKind.clockIn]: [
    ['每天可以打卡几次？', '上午、下午各可以打卡5次，视频看完才算打卡成功。', { limp3: courseware }],
    ['签到有什么奖励？', '每天签到一次，获得1个绿色积分。'],
    ['积分会清零吗？', '本月积分每月重新计算，绿色积分不会清零。'],
  ],
}

/**
 * Ids stay unique while a kind has at most 100 lessons: the third lesson of a kind numbered 2
 * would get 9202. `media` is spread last so that it replaces the empty picture and clip.
 */
export const helpTables = () => ({
  helpEntries: Object.entries(lessons).flatMap(([kind, list]) =>
    list.map(([Title, text, media], index): HelpEntry & { kind: number } => ({
      Id: 9000 + 100 * Number(kind) + index,
      kind: Number(kind),
      Title,
      Content: `<p>${text}</p>`,
      litpic: '',
      limp3: '',
      ...media,
    })),
  ),
})

/**
 * Only an admin gets past the first check. The clip is changed on the entry in the database, so
 * later help lists show it, and an empty text removes it.
 */
function setClip(db: Db, user: User, Id: unknown, clip: string) {
  if (!user.IsAdmin) refuse('没有操作权限')
  const entry = byId(db.helpEntries, number(Id)) ?? refuse('内容不存在')
  entry.limp3 = clip
}

export const help: Topic = {
  endpoints: {
    'Public/UserInfo/GetHelplist': open((db, _user, { Type }) =>
      noResult({ Helplist: db.helpEntries.filter(({ kind }) => kind === number(Type)).map(outgoingEntry) }),
    ),
    'ArticleInfo/CreateNewKejian': (db, user, { Id }) => setClip(db, user, Id, courseware),
    'ArticleInfo/DeleteNewKejian': (db, user, { Id }) => setClip(db, user, Id, ''),
  },
}

/**
 * Leaves out `kind`, which serves only to select the entries.
 */
const outgoingEntry = ({ Id, Title, Content, litpic, limp3 }: HelpEntry) => ({
  Id,
  Title,
  Content,
  litpic,
  limp3,
})
