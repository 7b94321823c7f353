// A member's QR cards, and the poster that is saved of one.
import { CardOf, OwnCode } from '@/api/invitations'
import { MerchantType } from '@/api/merchant'
import { payLine, payMarks } from '@/components/cashier/payPoster'
import { drawPoster, type Step } from '@/components/device/poster'
import { webLink } from '@/components/links/share'
import { drawPersonalCode, posterOutput, personalPosterSize } from '@/components/teams/personalCode'
import { cardText, escapeValue } from '@/rules/invitationLinks'
import { publicName } from '@/rules/member'
import { session } from '@/utils/session'

/**
 * The texts, link and logo of one card. The poster takes all of them but `title` and `saveButton`.
 */
interface Card {
  title: string
  heading: string
  lead: string
  codeName: string
  call: string
  /**
   * Exactly two, because the poster has two fixed places for them: the first in black, the second
   * smaller and in pink.
   */
  notes: [string, string]
  /** Absent where the card can't be saved. */
  saveButton?: string
  /**
   * What the code itself contains; `drawCard` hands it to the code's drawing unchanged.
   */
  link: string
  /** The picture in the middle of the code. */
  logo: string
}

/** Set with an ideographic space between the characters. */
const spaced = (text: string) => [...text].join('\u3000')

/** `mid` is the merchant whose store the third one opens. */
export function codeCards(mid: string | number): Record<OwnCode, Card> {
  // Read once for each call, so the cards have to be made again after the name, the avatar or the
  // shop logo changes.
  const { Id, ImUid, Avatar, ShopLogo } = session.user
  // This text is appended to a finished link by hand as `data`. Unescaped, an ampersand in a
  // member's name would begin another parameter and cut the card short.
  const chatCard = escapeValue(
    cardText('user', { id: ImUid, name: publicName(session.user), avatar: Avatar }),
  )
  // The record type demands a card for each `OwnCode`, so a new kind doesn't compile until it has
  // one. Only the paying card uses `mid`; the others carry the member's own `Id`, under the name
  // that their page reads.
  return {
    [OwnCode.invitation]: {
      title: '邀请二维码',
      heading: '让好友用微信扫码下载注册开店',
      lead: '前5名好友注册下载，奖励10元/人',
      codeName: '我的邀请二维码',
      call: spaced('扫我入团'),
      notes: ['柚栈是一款综合型电商商城，人人开店提供供应链', '消费者每消费一笔均可获得平台的高佣补贴'],
      saveButton: '保存我的邀请码',
      link: webLink('pagesCell/index/down', { sid: Id }),
      logo: Avatar,
    },
    [OwnCode.visitingCard]: {
      title: '二维码名片',
      heading: '用柚栈APP扫码工具扫码添加好友',
      lead: '扫码加好友后，可以实时互通消息',
      codeName: '我的名片二维码',
      call: spaced('扫我加好友'),
      notes: ['通过APP可以实时与好友之间相互发送消息', '扫码后，可以拉伙伴进您的千人群'],
      saveButton: '保存我的名片码',
      link: `${webLink('pagesChat/join/join', { type: CardOf.user, shareid: Id })}&data=${chatCard}`,
      logo: Avatar,
    },
    [OwnCode.paying]: {
      title: '我的付款码',
      heading: '商家使用我要收款功能，扫用户付款码',
      lead: '此二维码每隔30秒出新的二维码',
      codeName: '我的付款二维码',
      call: spaced('扫我付钱'),
      notes: ['您账号的余额，可以通过此二维码支付给商家', '商家扫码后，自动扣除您的余额'],
      link: webLink('pagesCommission/userindex/index', { mid, mtype: MerchantType.store }),
      logo: Avatar,
    },
    [OwnCode.collecting]: {
      title: '收款二维码',
      heading: '欢迎您使用柚栈收款码赚钱',
      lead: '支持微信/花呗/支付宝/信用卡',
      codeName: '我的收款码',
      call: spaced('扫我付款'),
      notes: [payLine, '消费领取消费金等补贴奖励'],
      saveButton: '保存我的收款码',
      link: webLink('pagesMemberShop/paycode/payment', { mid: Id }),
      logo: ShopLogo,
    },
  }
}

const [pink, white, black] = ['#EE3476', '#fff', '#000']
/**
 * Used both to draw the code and to place it, so the picture isn't scaled. From x 162 it ends at
 * 587, inside the white box that runs from 155 to 595.
 */
const codeSize = 425

/** `middle` is the height of the text's middle; the drawing takes its baseline. */
const line = (text: string, middle: number, size: number, color: string): Step => ({
  text,
  x: personalPosterSize.width / 2,
  y: middle + size * 0.36,
  size,
  color,
  centred: true,
})

/**
 * The code has to be ready before the steps can name it. Steps that overlap must stay in this
 * order, ground first, or a filled box would hide the text and pictures on it. Both white boxes
 * have their middle at x 375 (155 + 440 / 2 and 4 + 742 / 2), while the texts are centred on half
 * the poster's width, so another width would need new positions. A line with its middle at 100 and
 * size 36 gets its baseline at 112.96.
 */
export async function drawCard(card: Card) {
  const code = await drawPersonalCode(card.link, codeSize, card.logo)
  const steps: Step[] = [
    { fill: pink, x: 0, y: 0, ...personalPosterSize },
    line(card.heading, 100, 36, white),
    line(card.lead, 160, 28, white),
    { fill: white, x: 155, y: 220, width: 440, height: 520 },
    // On a whole pixel, so that the code stays sharp.
    { picture: code, x: 162, y: 235, width: codeSize, height: codeSize },
    line(card.codeName, 680, 28, black),
    line(card.call, 830, 64, white),
    { fill: white, x: 4, y: 944, width: 742, height: 250 },
    ...[170, 325, 470].map((x, index) => ({ picture: payMarks[index]!, x, y: 960, width: 120, height: 120 })),
    line(card.notes[0], 1135, 28, black),
    line(card.notes[1], 1170, 24, pink),
  ]
  return drawPoster(personalPosterSize.width, personalPosterSize.height, steps, posterOutput)
}
