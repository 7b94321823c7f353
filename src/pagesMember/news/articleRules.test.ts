/*
 * Pins down the rules for articles as tables: how a link is read, how the HTML is cleaned, and
 * which contact details a reader gets to see. All four functions are called directly, without app
 * or server, so a row holds the whole case.
 */
import { expect, test } from 'vitest'
import { ArticleKind } from '@/api/articles'
import { cleanArticle, contactOf, mayContact, readArticleLink } from './articleRules'

// '12_34_2' reads as article, sharer, kind, and wins over `newsid` 9. A scene without a sharer
// gives referrer 0, not the fallback 77. Without a scene the kind is 3, even with type 4, and 77
// serves only where `shareid` is absent.
test.each([
  [
    { scene: '12_34_2', newsid: '9' },
    { newsid: '12', kind: 2, sharer: 34, referrer: 34 },
  ],
  [{ scene: '12' }, { newsid: '12', kind: 1, sharer: 0, referrer: 0 }],
  [{ newsid: '9' }, { newsid: '9', kind: 3, sharer: 0, referrer: 77 }],
  [
    { newsid: '9', type: '4', shareid: '5' },
    { newsid: '9', kind: 3, sharer: 5, referrer: 5 },
  ],
])('the link %j', (keys, entry) => expect(readArticleLink(keys, 77)).toEqual(entry))

// Only the content of the body stays. `data-src` becomes `src` inside the tag but not in plain
// text, links lose their target, and every fixed width gives way to a single 100% at the end.
test.each([
  ['<html><BODY a="b">\n<p>文</p></BODY></html>', '\n<p>文</p>'],
  [
    '<img data-src="a.png" data-w="9"><p>href data-src=</p>',
    '<img src="a.png" data-w="9"><p>href data-src=</p>',
  ],
  ['<a href="https://a.example">链</a>', '<a data-href="https://a.example">链</a>'],
  ['<p style="width: 677px !important;color:red;width:300px;">', '<p style="color:red;width: 100%;">'],
])('%s is cleaned', (html, clean) => expect(cleanArticle(html)).toBe(clean))

const Mobile = '13912345678'

// A locked contact is masked: the mobile keeps 3 and 4 digits, 'xiaoyou' becomes 'xia****'.
// Without a WeChat number the mobile stands in for it. Either `IsVip` or the unlocked flag shows
// the whole value.
test.each([
  ['phone', { Mobile }, false, '139****5678', '去开通初级店长'],
  ['phone', { Mobile, IsVip: true }, false, Mobile, '拨打电话'],
  ['phone', {}, true, '暂未登记手机号', '拨打电话'],
  ['wechat', { Mobile, WeiXin: 'xiaoyou' }, false, 'xia****', '去开通初级店长'],
  ['wechat', { Mobile }, false, '139****5678', '去开通初级店长'],
  ['wechat', { Mobile }, true, Mobile, '复制微信'],
] as const)('the %s of %j, unlocked: %s', (channel, card, unlocked, text, action) => {
  expect(contactOf(channel, card, ArticleKind.news, unlocked)).toMatchObject({ text, action })
})

// At RecommendLevel 9 the phone is open from level 1, while WeChat is still closed at 2 and open
// at 3. At 8 even level 4 does not help.
test.each([
  ['phone', 9, 1, true],
  ['phone', 8, 4, false],
  ['wechat', 9, 2, false],
  ['wechat', 9, 3, true],
] as const)('%s at Vip.%s and level %s: %s', (channel, RecommendLevel, MemberLevel, may) => {
  expect(mayContact(channel, { RecommendLevel, MemberLevel })).toBe(may)
})
