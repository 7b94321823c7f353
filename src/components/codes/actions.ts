// What the car, pet and WiFi pages do alike.
import { StickerGoods, type CodeSubsidy } from '@/api/codes'
import { savedText, saveToAlbum } from '@/components/device/poster'
import { claimSubsidy, isClaimedToday, subsidyObstacle } from '@/components/tasks/claimSubsidy'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { showLoading, showNone } from '@/framework/toast'
import type { Check } from '@/rules/checks'
import { phoneDigits } from '@/rules/member'
import { claimedToday } from '@/rules/tasks'
import { globalData } from '@/utils/globalData'

export const buySticker = (kind: keyof typeof StickerGoods) =>
  openPage('pagesOrder/goods/goods', { id: StickerGoods[kind] })

/** By which strangers reach an owner: a mobile, or a landline, which has seven digits at least. */
export const phoneCheck = (phone: string): Check => [phoneDigits(phone).length < 7, '电话号码不正确']

/** Saves a picture once it is drawn. `advice` ends the message of success. */
export async function savePicture(
  drawing: Promise<Blob | string | undefined>,
  advice: string,
  loading = '正在保存',
) {
  const close = showLoading(loading)
  const picture = await drawing.finally(close)
  if (picture && (await saveToAlbum(picture)))
    await ask(`${savedText}，${advice}`, { title: '保存成功', cancel: '' })
  else showNone('保存失败')
}

async function sendToClockIn() {
  if (await isClaimedToday()) return showNone(claimedToday)
  const agreed = await ask('请点击确定，完成打卡再来领取', { title: '领取补贴' })
  if (agreed === false) showNone('请完成打卡再来领取')
  if (!agreed) return
  globalData.homeCategory = 0
  openPage('pages/index/index')
}

/** The tap on "待领取（元）"; `reload` reads the figures again. */
export async function claimWaiting(subsidy: Partial<CodeSubsidy>, reload: () => Promise<unknown>) {
  // Too little to claim counts before a missing clock-in.
  if (subsidyObstacle({ ...subsidy, IsJihuo: true })) return openPage('pagesCommission/joinvip/index')
  const outcome = await claimSubsidy(subsidy)
  if (outcome === 'clockInFirst') return sendToClockIn()
  if (outcome === 'claimed') showNone('领取成功,请到个人中心查看')
  // Also after a failure: a claim whose answer was lost may have been paid.
  await reload()
}
