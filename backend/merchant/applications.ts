// Merchant applications: sending one, its fee, and the platform's review.
import { MerchantType } from '@/api/merchant'
import { merchantFee, ReviewState, ShopKind, type Application } from '@/api/onboarding'
import { SchemeLevel } from '@/api/levels'
import { OrderStatus } from '@/api/orders'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { flag, number, text, type Fields } from '../core/fields'
import { refuse, type StaffAction, type Topic } from '../core/topic'
import { picture } from '../host/pictures'
import { serviceLine } from '../orders/serviceLine'
import { createOrder } from '../orders/orderBook'
import { buyerOf } from '../wallet/topUps'

const applicationTables = () => ({
  /** By the applicant's id. The state of the review is the user's `BusinessStatus`. */
  applications: {} as Record<number, Application & { MerchType: number }>,
})

/**
 * Adds the table to the `Db` type. The table itself comes from `tables` in the topic below, so the
 * two must stay together.
 */
declare module '../core/db' {
  interface Db extends ReturnType<typeof applicationTables> {}
}

/**
 * Copies the named fields one by one, so anything else in the request is not stored. The seeded
 * application goes through here too and therefore has the same shape as a sent one. A new field of
 * the form has to be added here to be kept.
 */
const applicationIn = (request: Fields) => ({
  Type: number(request.Type),
  MerchType: number(request.MerchType),
  UserName: text(request.UserName),
  Cbtel: text(request.Cbtel),
  IdentityStr: text(request.IdentityStr),
  IdentityStart: text(request.IdentityStart),
  IdentityEnd: text(request.IdentityEnd),
  Identityimgj: text(request.Identityimgj),
  Identityimgb: text(request.Identityimgb),
  ShopName: text(request.ShopName),
  ShopLogo: text(request.ShopLogo),
  Province: text(request.Province),
  City: text(request.City),
  Area: text(request.Area),
  CompanyAddress: text(request.CompanyAddress),
  CompanyName: text(request.CompanyName),
  CreditCode: text(request.CreditCode),
  Bulicense: text(request.Bulicense),
  BulicenseStart: text(request.BulicenseStart),
  BulicenseEnd: text(request.BulicenseEnd),
  Ctype: text(request.Ctype),
  OpeningPermit: text(request.OpeningPermit),
  AccountName: text(request.AccountName),
  BankName: text(request.BankName),
  AccountNumber: text(request.AccountNumber),
})

/** The share of a payment, in percent, that a new merchant may distribute. */
const firstMaxRatio = 20

/**
 * Looks for the application first, so a user without one is refused before anything is changed.
 * The shop's name, logo and type are copied to the user, where other topics read them.
 */
function approve(db: Db, user: User) {
  const { MerchType, ShopName, ShopLogo } = db.applications[user.Id] ?? refuse('没有入驻申请')
  Object.assign(user, { MerchType, ShopName, ShopLogo, IsBusiness: true, max_ratio: firstMaxRatio })
  user.BusinessStatus = ReviewState.opened
}

/**
 * Builds both staff actions, approval and rejection, which differ only in `decide`.
 */
const review = (title: string, decide: (db: Db, user: User) => void): StaffAction => ({
  group: '平台',
  title,
  // Offers the users whose application is in review. Either decision changes `BusinessStatus`,
  // which takes the user off this list.
  cases: (db) =>
    db.users
      .filter(({ BusinessStatus }) => BusinessStatus === ReviewState.inReview)
      .map(({ Id, NickName }) => ({ id: Id, about: `${NickName} ${db.applications[Id]?.ShopName ?? ''}` })),
  // The id arrives as text, such as '101', hence the conversion.
  run: (db, id) => decide(db, byId(db.users, Number(id)) ?? refuse('用户不存在')),
})

export const applications: Topic = {
  tables: applicationTables,
  // Fills in the application alone; the outcome of its review is kept on the user record and is
  // not set here.
  start(db) {
    // The applicant who was rejected.
    db.applications[107] = applicationIn({
      Type: ShopKind.store,
      MerchType: MerchantType.store,
      UserName: '孙建国',
      Cbtel: '13900000107',
      IdentityStr: '320211198506120018',
      IdentityStart: '2018-06-12',
      IdentityEnd: '2038-06-12',
      Identityimgj: picture('card', '身份证人头面'),
      Identityimgb: picture('card', '身份证国徽面'),
      ShopName: '孙记卤味',
      CompanyAddress: '隐秀路56号',
      CompanyName: '滨湖区孙记卤味店',
      CreditCode: '92320211MA1YZ00107',
      Bulicense: picture('card', '营业执照'),
      BulicenseStart: '2021年03月08日',
      BulicenseEnd: '2041年03月08日',
      AccountName: '工商银行无锡滨湖支行',
    })
  },
  endpoints: {
    'ShopInfo/GetShopEnterInfo': (db, user) => {
      // The state is joined on from the user when the application is read, since the table does
      // not hold it. Without an application the answer is null, not an empty form.
      const stored = db.applications[user.Id]
      return {
        ShopEnterInfo: stored ? { ...stored, Status: user.BusinessStatus } : null,
        IsBoss: user.JoinLevel >= SchemeLevel.leader,
        AAgentId: user.AgentId,
      }
    },

    'ShopInfo/InsertMemberMerchInfo': (db, user, request) => {
      // Opened shops and running reviews are turned away, so a rejected applicant gets through and
      // may apply again.
      if (user.IsBusiness) refuse('已经开通成功，无需重复申请')
      if (user.BusinessStatus === ReviewState.inReview) refuse('申请正在审核中，请勿重复提交')
      if (!flag(request.Iagree)) refuse('请勾选申请协议')
      const sent = applicationIn(request)
      if (!Object.values(ShopKind).some((kind) => kind === sent.Type)) refuse('请选择店铺类型')
      // A micro shop needs no licence, so this is `true` for it. For the other kinds it is the
      // licence picture, and an empty one fails the check of required fields.
      const licence = sent.Type === ShopKind.micro || sent.Bulicense
      const required = [
        sent.UserName,
        sent.ShopName,
        sent.Cbtel,
        sent.Identityimgj,
        sent.Identityimgb,
        licence,
      ]
      if (!required.every(Boolean)) refuse('申请资料不完整')
      // Replaces an earlier application as a whole. This comes after all the checks, so a refused
      // request leaves both the old application and the state of its review as they were.
      db.applications[user.Id] = sent
      user.BusinessStatus = ReviewState.inReview
      return { BusinessStatus: user.BusinessStatus }
    },

    // An unpaid fee order is handed out again.
    'VipGradeInfo/BaoJoinSelfMotion': (db, user, request) => {
      if (user.IsJoin) refuse('您已经开通，无需重复支付')
      if (number(request.GoodsId) !== merchantFee.GoodsId) refuse('商品不存在')
      // `createOrder` runs only if the user has no merchant fee order still due, so asking
      // repeatedly does not pile up unpaid orders.
      const order =
        db.orders.find(
          ({ kind, UserId, Status }) =>
            kind === 'merchantFee' && UserId === user.Id && Status === OrderStatus.due,
        ) ??
        createOrder(db, user, 'merchantFee', {
          Price: merchantFee.price,
          lines: [serviceLine('商家服务费', merchantFee.price)],
        })
      return { OrderSn: order.OrderSn }
    },
  },
  settled: {
    // Once the fee is settled the buyer has `IsJoin`, and the endpoint above then refuses to hand
    // out another fee order.
    merchantFee(db, order) {
      buyerOf(db, order).IsJoin = true
    },
  },
  backstage: [
    review('通过商家申请', approve),
    review('驳回商家申请', (_db, user) => (user.BusinessStatus = ReviewState.rejected)),
  ],
}
