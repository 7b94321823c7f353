// An invitation from the inviter's poster to the newcomer's place in the team.
import { expect, test } from 'vitest'
import type { Db } from '~backend/core/db'
import { InvitationKind } from '@/api/invitations'
import { ShopTeammates } from '@/api/merchantCentre'
import { follow, openPage } from '@/framework/navigation'
import type { Route } from '@/framework/routes'
import { openScannedCode } from '@/pages/index/scancode'
import { isInstalled, openLink } from '@/phone/apps'
import { writeToAlbum } from '@/phone/camera'
import { readClipboard, writeClipboard } from '@/phone/device'
import { askPermission, permissionState } from '@/phone/permission'
import { readCode } from '@/phone/scanner'
import { openMiniProgram } from '@/phone/weixin'
import { config } from '@/utils/config'
import { session } from '@/utils/session'
import {
  arrives,
  gone,
  openApp,
  query,
  sees,
  sent,
  server,
  signInHere,
  tap,
  tapTwice,
  type,
  until,
} from '~test/app'
import { calls, next } from '~test/phone'

/**
 * Queues the phone's answers for one save: permission state 1, request answered 1, picture
 * written. Saving again needs a fresh set, so saveAndScan calls this each time.
 */
function allowAlbum() {
  next(permissionState, 1)
  next(askPermission, 1)
  next(writeToAlbum, true)
}

/** Saves by this button, and reads the code in the saved picture. */
async function saveAndScan(button: string) {
  // The answers must be queued before the tap, because the tap is what asks the phone for them.
  allowAlbum()
  await tap(button)
  await sees('保存成功')
  // A test may save several pictures. `at(-1)` takes the latest one, and its first argument is the
  // picture itself.
  const text = await readCode(calls(writeToAlbum).at(-1)![0])
  await tap(/^确[定认]$/)
  // The message has to be gone before returning. Otherwise the next save in a loop would find the
  // old '保存成功' and read the previous picture.
  await gone('保存成功')
  // A picture without a readable code gives '', so the comparison with an expected link fails
  // plainly.
  return text ?? ''
}

/**
 * The address that a code should hold. It reads the session when called, so the app must be open
 * by then. `Webhost` has to bring its own closing slash, as the fallback does: origin, '/', then
 * '#/pagesCell/index/down?sid=123'.
 */
const link = (page: string) => `${session.user.Webhost || `${location.origin}/`}#/${page}`

test('a newcomer scans a poster signed out, installs the app, signs up, and is in the inviter’s team', async () => {
  await openApp('pagesMember/member/invite', { as: 123, query: { id: 1 } })
  await sees('第1张海报')
  const scanned = await saveAndScan('保存海报')

  // Opened without `as`, so from here on the app belongs to a newcomer who is signed out. The
  // scanned text is all that is carried over from the inviter.
  await openApp('pagesMember/member/agreement')
  follow(scanned)
  next(writeClipboard, true)
  next(openLink, undefined)
  // A double tap must still open the store once: the expectation below lists exactly one call.
  await tapTwice('安卓版手机下载')
  await until(() => expect(calls(openLink)).toEqual([[config.AppMarketLink, { inPlace: true }]]))
  // The invitation code is the inviter's id added to 800000000, so 123 becomes 800000123.
  expect(calls(writeClipboard)).toEqual([['800000123']])

  // The installed app knows nothing but the clipboard.
  next(isInstalled, false)
  await openApp('pagesMember/index/login')
  await tap('登录即代表同意')
  await tap('短信注册登录')
  await type('请输入手机号', '13611112222')
  await tap('发送验证码')
  await sees(/\d+s后重新发送/)
  // The code copied by the download page comes back here. It is what links the new account to
  // inviter 123, since the login page was opened without any query.
  next(readClipboard, '800000123')
  await type('请输入验证码', '1234')
  await arrives('pagesMember/joinshop/index')
  await sees('邀请您成为店长')
  await tapTwice('接受邀请-成为店长')
  await sees('成功成为新店长')
  // The button was tapped twice, yet only one request may go out.
  expect(sent('UserInfo/UpdateUserType')).toHaveLength(1)
  const { Id } = session.user
  expect(server.user(Id)).toMatchObject({ IsShop: true, AgentId: 123, BAgentId: 123 })
  // The last argument is the user who asks: the team is read as inviter 123 sees it, not as the
  // newcomer.
  const team = server.call('UserInfo/GetMyJoinUserInfo', { Type: ShopTeammates.managers, PageSize: 999 }, 123)
  expect(team.MyDisciplesInfo).toContainEqual(expect.objectContaining({ Id }))
})

// Kinds 1 and 3 lead to the download page, while 2, the merchant invitation, leads to the shop's
// entry form with `tshop=1` in front of the inviter's id.
test.each([
  [1, 'pagesCell/index/down?sid=123'],
  [2, 'pagesMemberShop/join/index?tshop=1&sid=123'],
  [3, 'pagesCell/index/down?sid=123'],
])('every poster of invitation %i leads to %s', async (id, page) => {
  await openApp('pagesMember/member/invite', { as: 123, query: { id } })
  // The same link is drawn into each background, so all four saved pictures must give the same
  // text.
  for (const poster of [1, 2, 3, 4]) {
    await tapTwice(`第${poster}张海报`)
    expect(await saveAndScan('保存海报')).toBe(link(page))
  }
})

test('no poster is saved without its code; the next try fetches it', async () => {
  // A different page is opened first, so that the server's two failures are in place before the
  // posters begin to load.
  await openApp('pagesMember/member/agreement', { as: 123, before: (db) => (db.officialCodes = true) })
  // One failure for each of the first two attempts. The refusal meets the drawing that starts with
  // the page, and the failure meets the redraw on the first tap of save. The third attempt, inside
  // saveAndScan, gets the code.
  server.refuses('WeChatWeb/GetQrcode', '公众号繁忙')
  server.fails('WeChatWeb/GetQrcode')
  openPage('pagesMember/member/invite', { id: InvitationKind.manager })
  await sees('公众号繁忙')
  await tap('保存海报')
  await sees('海报生成失败')
  // A background without its code would be a useless poster, so nothing may reach the album.
  expect(calls(writeToAlbum)).toEqual([])
  expect(await saveAndScan('保存海报')).toContain('sid=123&from=account')
  // The expiry is shown only for a temporary code, which is the kind requested for a member whose
  // `IsJoin` is not set.
  await sees(/您的邀请码有效期至：\d{4}年/)
})

test('the saved cards can be scanned, and a name with signs of a query arrives whole', async () => {
  // Each sign would damage an unescaped query: & and = split it, % starts an escape, + can turn
  // into a space, and # starts a new fragment.
  const name = 'A&B=100%+#店'
  const before = (db: Db) => void (db.users.find(({ Id }) => Id === 900)!.NickName = name)
  await openApp('pagesCell/mycode/mycode', { as: 900, before })
  expect(await saveAndScan('保存我的邀请码')).toBe(link('pagesCell/index/down?sid=900'))
  await tap('收款二维码')
  expect(await saveAndScan('保存我的收款码')).toBe(link('pagesMemberShop/paycode/payment?mid=900'))
  await tap('二维码名片')
  const card = await saveAndScan('保存我的名片码')

  await openApp('pages/index/index', { as: 107, before })
  // Replaces all that stands before the first # with the origin of the test, and keeps route and
  // query. The # in the name does not interfere as long as it is escaped.
  await openScannedCode(card.replace(/^[^#]*/, `${location.origin}/`))
  await sees(name)
  await tap('加为好友')
  await sees('已提交好友申请')
  // The same button now has another effect: once the request has been sent, it opens the chat.
  await tap('加为好友')
  await arrives('pagesChat/chat/index')
  expect(query()).toEqual({ user_id: 'im900' })
})

// The last two columns are what is tapped and what must then be seen. In the second row the
// message itself is tapped, and the way home is what must show. The last row carries JSON that
// breaks off after its first key.
test.each<[Route, object, string, string]>([
  ['pagesMember/joinshop/index', { sid: 101 }, '接受邀请-成为店长', '推荐人不能为自己'],
  ['pagesMember/joinshop/index', { sid: 777777 }, '邀请人不存在', '回到首页'],
  ['pagesMember/addweixin/addweixin', { shareid: 101 }, '接受邀请-成为店长', '推荐人不能为自己'],
  ['pagesChat/join/join', { type: 2, data: '{"data":' }, '加为好友', '名片无效'],
])('%s with %j joins nobody', async (page, keys, tapped, answer) => {
  await openApp(page, { as: 101, query: keys, outside: true })
  await tap(tapped)
  await sees(answer)
  expect(sent('UserInfo/UpdateUserType')).toEqual([])
})

test.each<[Route, string, string, object]>([
  ['pagesMember/joinshop/index', '接受邀请-成为店长', '成功成为新店长', { BAgentId: 104 }],
  ['pagesCell/join/join', '点击加入秒杀带货达人', '您是带货达人', { sellingAgent: 104 }],
])('%s needs the consent, and finds out about a lost answer', async (page, button, joined, held) => {
  await openApp(page, {
    as: 107,
    query: { scene: 3, sid: 104 },
    // User 107 starts without a selling referrer, so a 104 found at the end can only come from
    // this test.
    before: (db) => (db.users.find(({ Id }) => Id === 107)!.sellingAgent = 0),
  })
  // The consent is ticked when the page opens. This tap clears it, which is why the button then
  // asks for it; the second tap sets it again.
  await tap('我同意团队成员查看我的手机号')
  await tap(button)
  await sees('请先同意协议')
  await tap('我同意团队成员查看我的手机号')
  // The change reaches the server but its answer does not come back, so the page has to find out
  // by itself that the user has joined.
  server.loses('UserInfo/UpdateUserType')
  await tap(button)
  await sees(joined)
  await gone(button)
  expect(server.user(107)).toMatchObject(held)
})

// '1.5' is no member id, so no code is copied, but the store must open all the same.
test.each([
  ['123', [['800000123']]],
  ['1.5', []],
])('the store opens without clipboard and network, for the inviter %s', async (sid, copied) => {
  // The stored inviter 104 must not replace the one in the link: 123 gives 800000123, and the
  // unusable 1.5 does not fall back to 104.
  await openApp('pagesCell/index/down', { query: { sid }, outside: true, stored: { shareid: 104 } })
  next(writeClipboard, false)
  next(openLink, undefined)
  server.fails('StoreInfo/GetRegisterBingdin')
  await tap('安卓版手机下载')
  await until(() => expect(calls(openLink)).toHaveLength(1))
  // The clipboard has refused, so the page must not claim that the code was copied.
  await gone('邀请码复制成功')
  expect(calls(writeClipboard)).toEqual(copied)
})

test('the store opens although the binding never answers', async () => {
  await openApp('pagesCell/index/down', { query: { sid: 123 }, outside: true })
  next(writeClipboard, false)
  next(openLink, undefined)
  // The request stays open until `release` is called. The store must open in the meantime, so the
  // page cannot be waiting for the binding.
  const release = server.holds('StoreInfo/GetRegisterBingdin')
  await tap('安卓版手机下载')
  await until(() => expect(calls(openLink)).toHaveLength(1))
  release()
})

test('the sign-in shows the inviter’s page to a buyer, who can decline it', async () => {
  next(isInstalled, false)
  await openApp('pagesMember/index/login')
  await signInHere()
  await sees('邀请您成为店长')
  // The inviter travels in the query as text, hence '123' and not a number.
  expect(query()).toEqual({ sid: '123' })
  await tap('返回')
  await arrives('pages/member/index')
})

test('the contact page shows the picture that one of the app’s own pages names', async () => {
  const url = 'https://pictures.example/code.png'
  await openApp('pagesMember/addweixin/addweixin', { as: 101, query: { url, own: '1' } })
  await until(() => expect(document.querySelector<HTMLImageElement>('[alt=二维码]')?.src).toBe(url))
  // With a picture given by the app's own page there is no need to request a contact code.
  expect(sent('Awork/AddContactWay')).toEqual([])
})

test('a long press hands the group’s code to the mini program as one value', async () => {
  // The address has a query of its own. Unescaped, its `&shareid=9` would be read as a second
  // parameter of the mini program's page.
  const url = `https://${config.WorkWebHost}/gm/7?a=1&shareid=9`
  await openApp('pagesMember/addwxqun/addwxqun', { as: 101, query: { url }, outside: true })
  allowAlbum()
  next(openMiniProgram, undefined)
  await until(() => expect(document.querySelector('img[alt=二维码]')).toBeTruthy())
  // There is no pointerup after this, so the finger counts as held down.
  document.querySelector('img[alt=二维码]')!.dispatchEvent(new PointerEvent('pointerdown'))
  await until(() => expect(calls(openMiniProgram)[0]?.[1]).toMatch(/\?url=.*\/gm\/7\?a%3D1%26shareid%3D9$/))
})

test('the radar lists visitors, searches them, and opens a chat', async () => {
  await openApp('pagesMember/fangkld/fangkld', { as: 104 })
  await tap('点击联系沟通')
  await arrives('pagesMember/mine/myteam')
  await tap('返回')
  // User 101 visits twice and 107 once, so '访问2次' further down belongs to 101 and must open the
  // chat with im101.
  for (const visitor of [101, 101, 107])
    server.call('ArticleInfo/UpMoviesInfo', { ShareId: 104, Type: 7 }, visitor)
  await tap('看我总数')
  await sees('孙先生')
  await type('请输入姓名和网名搜索', '小柚')
  await tap('搜索')
  await gone('孙先生')
  await tap('访问2次')
  await arrives('pagesChat/chat/index')
  expect(query()).toEqual({ user_id: 'im101' })
})
