// The user's own items: profile, passwords, mobile, certification, uploads.
import { byId, type Db } from './db'
import { flag, number, record, text, type Fields } from './fields'
import { isDigest, setInviter } from './signIn'
import { isMobile, numberBehind, useCode } from './sms'
import { uploadToken } from './uploads'
import { refuse, type Reply, type Topic } from './topic'
import type { User } from './userRecords'
import { byMobile, userRecord } from './users'

/** Texts like {'ShopName':'...','ShopLogo':'...'}, in which "\" goes before a quote. */
export function quotedFields(value: unknown): Fields {
  // Anything that isn't text goes to record, since matchAll belongs to strings.
  if (typeof value !== 'string') return record(value)
  // Finds a quoted name, a colon and a quoted content; the commas and braces between pairs aren't
  // checked. A quote ends a part unless a backslash goes before it, so {'ShopName':'Lin\'s'} gives
  // one pair. Text without such a pair gives an empty object, and of two equal names the later one
  // counts.
  const pairs = value.matchAll(/'((?:\\.|[^'\\])*)'\s*:\s*'((?:\\.|[^'\\])*)'/g)
  // Drops the backslash and keeps the character after it: Lin\'s becomes Lin's, and a doubled
  // backslash becomes a single one.
  const plain = (quoted = '') => quoted.replace(/\\(.)/g, '$1')
  return Object.fromEntries([...pairs].map(([, name, content]) => [plain(name), plain(content)]))
}

function setMobile(db: Db, user: User, mobile: string) {
  if (!isMobile(mobile)) refuse('请输入正确的手机号')
  const holder = byMobile(db, mobile)
  // The holder may be the user himself, so sending his present mobile again passes.
  if (holder && holder !== user) refuse('该手机号已注册，请更换手机号')
  user.Mobile = mobile
}

function joinSellingTeam(db: Db, user: User, AgentId: number) {
  if (AgentId === user.Id) refuse('推荐人不能为自己')
  if (!byId(db.users, AgentId)) refuse('邀请人不存在')
  // The first team stays: with sellingAgent set, a second join is refused and changes nothing.
  if (user.sellingAgent) refuse('您已经加入带货团队')
  user.sellingAgent = AgentId
}

/** An account that money leaves to belongs to a certified person. */
function payoutAccount(user: User, value: string, complete: boolean): string {
  // Both checks run before the caller assigns the result, so a refusal leaves the former account
  // as it was. The text is returned as it came, not rebuilt from its parsed fields.
  if (!user.CertifiCation) refuse('请先完成实名认证')
  if (!complete) refuse('请填写完整的提现账号')
  return value
}

/**
 * Most items need just the value, already turned into text; the request comes along for those that
 * read AgentId or the raw Value.
 */
type ProfileWrite = (db: Db, user: User, value: string, request: Fields) => Reply

const phoneCode = (value: string) => numberBehind(quotedFields(value).Code)

/** `UserInfo/UpdateUserType`: the profile's items by `Type`. */
const profileWrites: Record<number, ProfileWrite> = {
  // The right side is worked out first, so a refusal keeps the old picture. Without void the arrow
  // would return the assigned text as its Reply.
  1: (_db, user, value) => void (user.Avatar = value || refuse('请上传您的头像')),
  2: (_db, user, value) => void (user.NickName = value.slice(0, 30) || refuse('请输入昵称')),
  3: (db, user, value) => {
    setMobile(db, user, phoneCode(value))
    return { Info: user.Mobile }
  },
  7: (_db, user, value) => {
    const { alipayId, name } = record(value)
    user.MerchAlipayBind = payoutAccount(user, value, !!text(alipayId) && !!text(name))
  },
  8: (_db, user, value) => {
    if (!/^\d{4}-\d\d-\d\d$/.test(value)) refuse('请选择生日')
    user.BirthDate = value
  },
  9: (_db, user, value) => {
    const { province, city, town, address } = record(value)
    if (!text(province)) refuse('请选择所在城市')
    Object.assign(user, { Province: text(province), City: text(city), Area: text(town) })
    // A region sent without an address keeps the street address stored before.
    user.Address = text(address) || user.Address
  },
  10: (_db, _user, value) => {
    // Answers with the mobile behind the code but stores nothing; item 3 is the one that writes
    // it.
    const Info = phoneCode(value)
    return isMobile(Info) ? { Info } : refuse('获取手机号失败')
  },
  11: (_db, user, value) => {
    const { BankName, BankCard, RealName } = record(value)
    const complete = !!text(BankName) && !!text(RealName) && /^\d{16,19}$/.test(text(BankCard))
    user.MerchCash = payoutAccount(user, value, complete)
  },
  13: (db, user, _value, { AgentId }) => {
    const agent = byId(db.users, number(AgentId)) ?? refuse('邀请人不存在')
    if (user.IsShop) refuse('您已经是店长')
    // An inviter chosen earlier is kept; the agent becomes the inviter just for a user who has
    // none.
    if (!user.AgentId) setInviter(db, user, agent.Id)
    // Still needed after setInviter, which is skipped when the user already has an inviter.
    if (agent === user) refuse('推荐人不能为自己')
    user.BAgentId = agent.Id
    user.IsShop = true
  },
  15: (db, user, value, { AgentId }) => {
    joinSellingTeam(db, user, number(AgentId))
    // Comes after the join, so a refused join never gets to the mobile. A user who has one keeps
    // it, and the code isn't read.
    if (!user.Mobile) setMobile(db, user, phoneCode(value))
  },
  16: (db, user, _value, { AgentId }) => joinSellingTeam(db, user, number(AgentId)),
  17: (_db, user, _value, { Value }) => {
    // Reads the raw Value, not its text, so quotedFields can also be given an object.
    const { ShopName, ShopLogo, Describe } = quotedFields(Value)
    user.ShopName = text(ShopName) || refuse('请输入店铺名称')
    user.ShopLogo = text(ShopLogo)
    // An empty description keeps the former one, while an empty logo just above clears the logo.
    user.Describe = text(Describe) || user.Describe
  },
  22: (_db, user, value) => {
    const { province, city, town, Lon, Lat } = record(value)
    Object.assign(user, { Province: text(province), City: text(city), Area: text(town) })
    Object.assign(user, { Lon: number(Lon), Lat: number(Lat) })
  },
  24: (_db, user, value) => void (user.WeiXin = value.slice(0, 20)),
  25: (_db, user, value) => void (user.Privacy = flag(value)),
  26: (_db, user, value) => {
    // Accepts a list of single digits without spaces: [] and [1,3] pass, [12] and [1, 3] don't. It
    // is stored as text.
    if (!/^\[(\d(,\d)*)?\]$/.test(value)) refuse('订阅消息设置失败')
    user.Message = value
  },
}

/**
 * Tests the shape of 18 characters: six digits, a date as year, month and day, three digits, then
 * a digit or X.
 */
const idNumber = /^[1-9]\d{5}(18|19|20|3\d)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/

export const account: Topic = {
  endpoints: {
    'UserInfo/GetMiaoShaInfo': (db, user) => ({ MsUserInfo: userRecord(db, user) }),

    'UserInfo/UpdateUserType': (db, user, request) => {
      // A Type without an entry in the table is refused here, before anything is written.
      const write = profileWrites[number(request.Type)] ?? refuse('不支持的修改')
      return write(db, user, text(request.Value), request)
    },

    // 1 and 2 the login password, 3 and 4 the pay password; who has one must know it.
    'UserInfo/UpdatePwdInfo': (_db, user, { Type, Pwd, OldPwd }) => {
      const field = number(Type) > 2 ? 'payPassword' : 'password'
      if (!isDigest(text(Pwd))) refuse('请输入新密码')
      if (user[field] && user[field] !== text(OldPwd)) refuse('原密码不正确')
      user[field] = text(Pwd)
    },

    'UserInfo/UpdateBindPhone': (db, user, { PhoneNumber, Code, Pwd }) => {
      // The pay password comes first, so a wrong one is refused before the code is used.
      checkPayPassword(user, Pwd)
      useCode(db, text(PhoneNumber), text(Code))
      setMobile(db, user, text(PhoneNumber))
    },

    'UserInfo/AddIdentityInfo': (_db, user, request) => {
      const [ReanName, NameNumber] = [text(request.ReanName), text(request.NameNumber)]
      if (user.CertifiCation) refuse('您已经实名认证')
      if (ReanName.length < 2) refuse('请输入姓名')
      if (!idNumber.test(NameNumber)) refuse('请输入正确的身份证号')
      // The object is complete before it is assigned, so a picture left out refuses the request
      // with identity unchanged.
      user.identity = {
        ReanName,
        NameNumber,
        SfzAdd: text(request.SfzAdd),
        SfzZmimg: text(request.SfzZmimg) || refuse('请上传身份证人头照'),
        SfzGhimg: text(request.SfzGhimg) || refuse('请上传身份证国微面'),
        SfzYxq: text(request.SfzYxq),
      }
      // CertifiCation is what payoutAccount asks for, and it also stops a second certification
      // above.
      Object.assign(user, { RealName: ReanName, CertifiCation: true })
    },
    'UserInfo/GetRealNameListInfo': (_db, { identity }) => ({ RealNameListInfo: identity ? [identity] : [] }),

    'UserInfo/GetQiNiuUploadToken': (_db, user, { Bucket }) => ({
      Temp_Data: uploadToken(user, text(Bucket)),
      Bucket_Url: `/pictures/uploads/${text(Bucket)}/`,
    }),
    'UserInfo/DeleteQiniuImgInfo': (db, user, { Url }) => {
      // Keeps what follows the folder, with or without a host in front: /pictures/uploads/a/b.png
      // gives a/b.png, the key in db.uploads.
      const name = text(Url).split('/pictures/uploads/')[1] ?? ''
      // A name that isn't stored has no UserId, so it is refused in the same way as another user's
      // picture.
      if (db.uploads[name]?.UserId !== user.Id) refuse('图片不存在')
      delete db.uploads[name]
    },
    'ArticleInfo/GetYozBaiduToken': () => ({ access_token: 'local' }),
  },
}

/** Every payment from a balance, transfer and withdrawal needs it. */
export function checkPayPassword(user: User, Pwd: unknown) {
  // Comes before the comparison, so that an empty Pwd can't match a password that was never set.
  if (!user.payPassword) refuse('请先设置支付密码')
  if (user.payPassword !== text(Pwd)) refuse('支付密码不正确')
}
