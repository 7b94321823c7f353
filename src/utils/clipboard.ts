import { showNone } from '@/framework/toast'
import { writeClipboard } from '@/phone/device'

/** Copies a text and says so. */
export async function fz(text: string, toast = '成功啦') {
  showNone((await writeClipboard(text)) ? toast : '复制失败，请长按文字复制')
}
