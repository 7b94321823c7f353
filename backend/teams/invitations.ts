// Posters and codes that invite, and what an invited person learns about the inviter.
import { platformReferrer } from '@/api/account'
import { InvitationKind, WorkAccountStep } from '@/api/invitations'
import { hasInviter } from '../account/signIn'
import type { User } from '../account/userRecords'
import { byId, timeNow, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { noResult, open, refuse, type Topic } from '../core/topic'
import { picture } from '../host/pictures'
import { sellingRewards } from '../selling/joinRewards'

/**
 * Each call builds a new object, so a switch flipped in one result does not show in another.
 */
const tables = () => ({
  /** Posters carry a code of the official account in place of a page link. */
  officialCodes: false,
})

/**
 * Declaration merging adds these fields to `Db` with the types that tables returns, so a field
 * added there needs no second declaration.
 */
declare module '../core/db' {
  interface Db extends ReturnType<typeof tables> {}
}

/** A headline and a line for each of the four posters. */
const slogans: Record<string, string[]> = {
  [InvitationKind.manager]: [
    '来柚栈当店长 自己买得省，分享有好礼',
    '好货一起分享 产地直发的水蜜桃，等你来尝',
    '零门槛创业 不囤货，卖好茶',
    '天天领补贴 下单还送新鲜鸡蛋',
  ],
  [InvitationKind.merchant]: [
    '邀您入驻柚栈 开店有礼，顾客自来',
    '生意更好做 一杯咖啡的时间就能开店',
    '顾客带顾客 让您的蛋糕被更多人看到',
    '收款也赚钱 每卖一碗面，都有补贴',
  ],
  [InvitationKind.selling]: [
    '一起来带货 天天秒，天天有礼',
    '做带货达人 精选好茶，轻松上架',
    '好货不愁卖 时令水蜜桃，产地直发',
    '邀伙伴同行 一部手机就能开始',
  ],
}

const workLink = (path: string) => `https://work.weixin.qq.com/${path}`

/** Without an `Id` it is the user's own inviter, else the platform. */
const inviterOf = (db: Db, user: User, LevelId: unknown) =>
  byId(db.users, number(LevelId) || user.AgentId || platformReferrer) ?? refuse('邀请人不存在')

/**
 * Describes the inviter except for `Mobile`, which is the number of the user who asks. An inviter
 * without a shop name gets the platform's.
 */
const cardOf = (inviter: User, user: User) => ({
  AgentId: inviter.Id,
  Avatar: inviter.Avatar,
  RealName: inviter.RealName,
  NickName: inviter.NickName,
  Shop_Name: inviter.ShopName || '柚栈',
  Shop_Logo: inviter.ShopLogo,
  ShopIntroduce: inviter.Describe,
  Mobile: user.Mobile,
})

export const invitations: Topic = {
  tables,
  endpoints: {
    'Public/UserInfo/GetInvite': open((db, _user, { id }) => {
      // A kind without slogans of its own gets the merchant ones. Each entry needs four lines,
      // since poster reads the indexes 0 to 3 and asserts that they exist.
      const lines = slogans[number(id)] ?? slogans[InvitationKind.merchant]!
      const poster = (index: number) => picture('poster', lines[index]!)
      return {
        iswx: db.officialCodes,
        Invite: poster(0),
        Invite1: poster(1),
        Invite2: poster(2),
        Invite3: poster(3),
      }
    }),

    // There is no official account here: its code leads straight to the page that its welcome message would name.
    'WeChatWeb/GetQrcode': (db, user, { Type, Scene_Str, Shareid }) => {
      // `joingroup` gives type 1 and everything else type 2. This link is used below only when
      // `Type` is not `register`.
      const chat = `pagesChat/join/join?type=${Type === 'joingroup' ? 1 : 2}&shareid=${number(Shareid)}`
      // A registration link names the caller as `sid`. In the other link `Scene_Str` is free text,
      // so it is encoded: a bare `&` or `=` in it would split the query into further parameters.
      const page =
        Type === 'register'
          ? `pagesCell/index/down?sid=${user.Id}&from=account`
          : `${chat}&data=${encodeURIComponent(text(Scene_Str))}`
      return { Url: `${db.host}#/${page}`, CreatTime: timeNow(db) }
    },

    'UserInfo/GetInviteStoreOwner': (db, user, { LevelId }) => {
      const inviter = inviterOf(db, user, LevelId)
      return {
        ...cardOf(inviter, user),
        PubNumberSubscribe: user.PubNumberSubscribe,
        ShopExplain: '',
        Workuserid: inviter.Workuserid,
        WorkQrcode: workLink(`ct/${inviter.Id}`),
        WorkJoinQrCode: workLink(`gm/${inviter.Id}`),
      }
    },

    'StoreInfo/GetInviteStoreInfo': (db, user, { LevelId }) => ({
      ...cardOf(inviterOf(db, user, LevelId), user),
      IsMShop: user.sellingAgent > 0,
      ...sellingRewards,
    }),

    'StoreInfo/GetRegisterBingdin': open((db, user, { Sid }) => {
      // An unknown `Sid` is the one case that is refused; the conditions on the next line are
      // passed over in silence.
      const inviter = byId(db.users, number(Sid)) ?? refuse('邀请人不存在')
      // The endpoint is open, so `user` can be missing. Nothing changes then, nor for somebody who
      // already has an inviter or follows their own link, and the answer is the same empty object.
      // The first inviter therefore stays.
      if (user && !hasInviter(user) && inviter !== user) user.AgentId = inviter.Id
      return {}
    }),

    'Public/UserInfo/GetWeixqunma': open((db, _user, { UserId }) => {
      const owner = byId(db.users, number(UserId)) ?? refuse('该微信群不存在')
      // The link is built from the record that was found, so an Id that belongs to nobody is
      // refused above and never reaches a link.
      return noResult({ openlink: workLink(`gm/${owner.Id}`) })
    }),

    'Awork/GetJoinQrcode': (_db, user, { Id }) =>
      noResult({
        openlink: workLink(number(Id) === WorkAccountStep.activate ? 'm/activate' : 'm/join'),
        Mobile: user.Mobile,
      }),
  },

  backstage: [
    {
      group: '开关',
      title: '邀请海报用公众号二维码',
      // Worked out from the database at each call, so the label follows the switch.
      cases: (db) => [{ id: 1, about: db.officialCodes ? '现在：开' : '现在：关' }],
      // Flips the value that GetInvite sends as `iswx`; `void` drops the result of the assignment,
      // so that run returns nothing.
      run: (db) => void (db.officialCodes = !db.officialCodes),
    },
  ],
}
