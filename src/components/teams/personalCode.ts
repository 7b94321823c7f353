// A member's own QR code, and saving a poster that carries it.
import { drawQr, savedText, saveToAlbum } from '@/components/device/poster'
import { ask } from '@/framework/ask'
import { showLoading, showNone } from '@/framework/toast'
import { session } from '@/utils/session'

export const personalPosterSize = { width: 750, height: 1200 }
/** A poster's steps are given in pixels. */
export const posterOutput = { fineness: 1, quality: 1 }

export const codeLogo = (picture = session.user.Avatar) => picture || '/static/logo.png'

export const drawPersonalCode = (text: string, size: number, picture?: string) =>
  drawQr(text, { size, logo: codeLogo(picture) })

/** Waits for the drawing, so that no poster is saved without its code. `note` replaces the usual confirmation. */
export async function savePoster(draw: () => Promise<Blob | undefined>, note?: () => string | undefined) {
  const close = showLoading('请稍等')
  const poster = await draw().catch(() => undefined)
  close()
  if (!poster) return showNone('海报生成失败，请重试')
  if (!(await saveToAlbum(poster))) return
  await ask(note?.() ?? `${savedText}，快去分享到您的圈子吧`, { title: '保存成功', cancel: '' })
}
