// The user's own items: profile, passwords, mobile, certification, uploads.
import { PasswordChange, ProfileItem } from '@/api/account'
import { byId, type Db } from '../core/db'
import { flag, number, outgoing, record, text, type Fields } from '../core/fields'
import { hasInviter, isDigest, setInviter } from './signIn'
import { isMobile, numberBehind, useCode } from './sms'
import { uploadToken } from '../host/uploads'
import { refuse, type Sent, type Topic } from '../core/topic'
import { welcomeSeller } from '../selling/joinRewards'
import { joinTeamOf } from '../tasks/invitationRewards'
import type { User } from './userRecords'
import { byMobile, userRecord } from './users'

/** Texts like {'ShopName':'...','ShopLogo':'...'}, in which "\" goes before a quote. */
function quotedFields(value: unknown): Fields {
  // An object is taken by record as it is; the pattern below is for text alone.
  if (typeof value !== 'string') return record(value)
  // Either side of the colon is a run of escaped characters or of characters other than quote and
  // backslash. That lets a content hold \' without ending there. Text in double quotes, as in
  // JSON, gives no pairs, and so an empty object.
  const pairs = value.matchAll(/'((?:\\.|[^'\\])*)'\s*:\s*'((?:\\.|[^'\\])*)'/g)
  const plain = (quoted = '') => quoted.replace(/\\(.)/g, '$1')
  // Names are unescaped as well as contents. A name that occurs twice keeps its last content.
  return Object.fromEntries([...pairs].map(([, name, content]) => [plain(name), plain(content)]))
}

function setMobile(db: Db, user: User, mobile: string) {
  if (!isMobile(mobile)) refuse('请输入正确的手机号')
  const holder = byMobile(db, mobile)
  // Compares the user objects themselves: a mobile may be sent again by its holder, but belongs to
  // one account at a time.
  if (holder && holder !== user) refuse('该手机号已注册，请更换手机号')
  user.Mobile = mobile
}

function joinSellingTeam(db: Db, user: User, AgentId: number) {
  if (AgentId === user.Id) refuse('推荐人不能为自己')
  if (!byId(db.users, AgentId)) refuse('邀请人不存在')
  // Also keeps welcomeSeller from running again for a user who is in a team already.
  if (user.sellingAgent) refuse('您已经加入带货团队')
  user.sellingAgent = AgentId
  // Runs last, when the checks have passed and sellingAgent is set.
  welcomeSeller(db, user)
}

/** Only a certified user may name a withdrawal account. */
function payoutAccount(user: User, value: string, complete: boolean): string {
  // Callers assign the returned text, so a refusal here leaves the earlier account in place.
  // Certification is asked for first, whatever the account's fields hold.
  if (!user.CertifiCation) refuse('请先完成实名认证')
  if (!complete) refuse('请填写完整的提现账号')
  return value
}

/**
 * An item returns Info when the app needs the resulting mobile, and nothing otherwise. request is
 * there for the items whose data isn't in value.
 */
type ProfileWrite = (
  db: Db,
  user: User,
  value: string,
  request: Sent<'UserInfo/UpdateUserType'>,
) => { Info: string } | void

/**
 * Takes the Code out of a text like {'Code':'...','Type':'1'} and looks up the number behind it.
 * Callers still have to check the result with isMobile, as setMobile does.
 */
const phoneCode = (value: string) => numberBehind(quotedFields(value).Code)

/** `UserInfo/UpdateUserType`: the profile's items by `Type`. */
const profileWrites: Record<number, ProfileWrite> = {
  [ProfileItem.avatar]: (_db, user, value) => void (user.Avatar = value || refuse('请上传您的头像')),
  // Cuts to 30 characters before the test for empty; void keeps the arrow from returning the name.
  [ProfileItem.nickname]: (_db, user, value) =>
    void (user.NickName = value.slice(0, 30) || refuse('请输入昵称')),
  [ProfileItem.ownMobile]: (db, user, value) => {
    setMobile(db, user, phoneCode(value))
    return { Info: user.Mobile }
  },
  [ProfileItem.alipayAccount]: (_db, user, value) => {
    const { alipayId, name } = record(value)
    user.MerchAlipayBind = payoutAccount(user, value, !!text(alipayId) && !!text(name))
  },
  [ProfileItem.birthday]: (_db, user, value) => {
    // Checks the form 2001-02-03, not whether the day exists in the calendar.
    if (!/^\d{4}-\d\d-\d\d$/.test(value)) refuse('请选择生日')
    user.BirthDate = value
  },
  [ProfileItem.region]: (_db, user, value) => {
    const { province, city, town, address } = record(value)
    // The province alone is required; city and district are stored even when empty, so they never
    // stay behind from another province.
    if (!text(province)) refuse('请选择所在城市')
    Object.assign(user, { Province: text(province), City: text(city), Area: text(town) })
    user.Address = text(address) || user.Address
  },
  // Gives the number back without writing it to the user, unlike ownMobile above.
  [ProfileItem.readOwnMobile]: (_db, _user, value) => {
    const Info = phoneCode(value)
    return isMobile(Info) ? { Info } : refuse('获取手机号失败')
  },
  [ProfileItem.bankAccount]: (_db, user, value) => {
    const { BankName, BankCard, RealName } = record(value)
    // Asks for the three fields to be filled in; the form of the card number isn't tested.
    const complete = !!text(BankName) && !!text(RealName) && !!text(BankCard)
    user.MerchCash = payoutAccount(user, value, complete)
  },
  [ProfileItem.storeManager]: (db, user, _value, { AgentId }) => {
    const agent = byId(db.users, number(AgentId)) ?? refuse('邀请人不存在')
    if (user.IsShop) refuse('您已经是店长')
    if (!hasInviter(user)) setInviter(db, user, agent.Id)
    // setInviter refuses this too, but it doesn't run for a user who has an inviter.
    if (agent === user) refuse('推荐人不能为自己')
    // Has to stay behind the checks, as it takes the user into the agent's team; IsShop then bars
    // a second time.
    joinTeamOf(db, agent, user)
    user.IsShop = true
  },
  [ProfileItem.sellingTeamWithMobile]: (db, user, value, { AgentId }) => {
    joinSellingTeam(db, user, number(AgentId))
    // A mobile on the account is kept, and the code is then ignored.
    if (!user.Mobile) setMobile(db, user, phoneCode(value))
  },
  [ProfileItem.sellingTeam]: (db, user, _value, { AgentId }) => joinSellingTeam(db, user, number(AgentId)),
  [ProfileItem.shop]: (_db, user, _value, { Value }) => {
    // The shop's texts are in single quotes, so quotedFields reads them instead of record.
    const { ShopName, ShopLogo, Describe } = quotedFields(Value)
    user.ShopName = text(ShopName) || refuse('请输入店铺名称')
    user.ShopLogo = text(ShopLogo)
    // Left empty, the description stays as it was, whereas the logo is cleared.
    user.Describe = text(Describe) || user.Describe
  },
  [ProfileItem.shopArea]: (_db, user, value) => {
    const { province, city, town, Lon, Lat } = record(value)
    // Writes the same three fields as region, but without requiring a province, and adds the
    // coordinates.
    Object.assign(user, { Province: text(province), City: text(city), Area: text(town) })
    Object.assign(user, { Lon: number(Lon), Lat: number(Lat) })
  },
  [ProfileItem.weixinId]: (_db, user, value) => void (user.WeiXin = value.slice(0, 20)),
  [ProfileItem.privacy]: (_db, user, value) => void (user.Privacy = flag(value)),
  [ProfileItem.noticeKinds]: (_db, user, value) => {
    // Lets through [], [2] and [1,3]; a space or a number of two digits is refused. The text is
    // stored unparsed.
    if (!/^\[(\d(,\d)*)?\]$/.test(value)) refuse('订阅消息设置失败')
    user.Message = value
  },
}

/**
 * A test of form for 18 characters: the month runs from 01 to 12, the day from 01 to 31, and the
 * last place may be X in either case.
 */
const idNumber = /^[1-9]\d{5}(18|19|20|3\d)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/

/**
 * In GetMiaoShaInfo the order of the spreads matters: where both have a field, the one from
 * userRecord wins over the one from outgoing.
 */
export const account: Topic = {
  endpoints: {
    'UserInfo/GetMiaoShaInfo': (db, user) => ({ MsUserInfo: { ...outgoing(user), ...userRecord(db, user) } }),

    'UserInfo/UpdateUserType': (db, user, request) => {
      // An unknown Type ends here. The item gets both the value as text and the request it came
      // from.
      const write = profileWrites[number(request.Type)] ?? refuse('不支持的修改')
      return write(db, user, text(request.Value), request)
    },

    // An existing password must be known, whether `Type` says set or change.
    'UserInfo/UpdatePwdInfo': (_db, user, { Type, Pwd, OldPwd }) => {
      // Any Type other than the two for paying means the login password.
      const forPaying = number(Type) === PasswordChange.setPay || number(Type) === PasswordChange.changePay
      const field = forPaying ? 'payPassword' : 'password'
      // isDigest also turns down the digest of an empty text, so a password can't be set to
      // nothing.
      if (!isDigest(text(Pwd))) refuse('请输入新密码')
      if (user[field] && user[field] !== text(OldPwd)) refuse('原密码不正确')
      user[field] = text(Pwd)
    },

    'UserInfo/UpdateBindPhone': (db, user, { PhoneNumber, Code, Pwd }) => {
      checkPayPassword(user, Pwd)
      // Proves that the user holds the new mobile, not the old one. setMobile comes after it and
      // still refuses a mobile of another account.
      useCode(db, text(PhoneNumber), text(Code))
      setMobile(db, user, text(PhoneNumber))
    },

    'UserInfo/AddIdentityInfo': (_db, user, request) => {
      const [ReanName, NameNumber] = [text(request.ReanName), text(request.NameNumber)]
      if (user.CertifiCation) refuse('您已经实名认证')
      if (ReanName.length < 2) refuse('请输入姓名')
      if (!idNumber.test(NameNumber)) refuse('请输入正确的身份证号')
      // Both pictures are tested while the object is being built, so identity is assigned complete
      // or not at all.
      user.identity = {
        ReanName,
        NameNumber,
        SfzAdd: text(request.SfzAdd),
        SfzZmimg: text(request.SfzZmimg) || refuse('请上传身份证人头照'),
        SfzGhimg: text(request.SfzGhimg) || refuse('请上传身份证国徽面'),
        SfzYxq: text(request.SfzYxq),
      }
      // Opens the way to withdrawal accounts, see payoutAccount, and copies the name to the
      // profile.
      Object.assign(user, { RealName: ReanName, CertifiCation: true })
    },
    'UserInfo/GetRealNameListInfo': (_db, { identity }) => ({ RealNameListInfo: identity ? [identity] : [] }),

    'UserInfo/GetQiNiuUploadToken': (_db, user, { Bucket }) => ({
      Temp_Data: uploadToken(user, text(Bucket)),
      Bucket_Url: `/pictures/uploads/${text(Bucket)}/`,
    }),
    'UserInfo/DeleteQiniuImgInfo': (db, user, { Url }) => {
      // Cuts off the host and folder: /pictures/uploads/a/b.png is stored under a/b.png.
      const name = text(Url).split('/pictures/uploads/')[1] ?? ''
      // A picture that isn't stored (drawn, or deleted before) counts as deleted, or no form could get rid of it.
      const upload = db.uploads[name]
      // Refuses a stored picture of somebody else, except to an administrator.
      if (upload && upload.UserId !== user.Id && !user.IsAdmin) refuse('您没有权限删除该图片')
      delete db.uploads[name]
    },
    'ArticleInfo/GetYozBaiduToken': () => ({ access_token: 'local' }),
  },
}

/** Every payment from a balance, transfer and withdrawal needs it. */
export function checkPayPassword(user: User, Pwd: unknown) {
  // Tells the user to set a password first, and keeps an empty Pwd from matching an unset one.
  if (!user.payPassword) refuse('请先设置支付密码')
  if (user.payPassword !== text(Pwd)) refuse('支付密码不正确')
}
