import { ask } from '@/framework/ask'
import { showNone } from '@/framework/toast'
import { writeClipboard } from '@/phone/device'

/**
 * Copies a text and says so. Where the server still has to send the text, hand over its promise during the tap; an empty
 * one copies nothing and shows nothing.
 */
export async function fz(text: string | Promise<string>, toast = '成功啦') {
  const copying = writeClipboard(text)
  const known = await text
  let copied = await copying
  if (!known) return
  // The browser wants another tap. Where it never copies, the user's finger can.
  while (!copied) {
    if (!(await ask(known, { title: '请点复制，或长按文字', ok: '复制', cancel: '关闭' }))) return
    copied = await writeClipboard(known)
  }
  showNone(toast)
}
