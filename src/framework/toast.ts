// Toasts and loading masks.
import { reactive } from 'vue'

interface Toast {
  text: string
  icon?: 'success' | 'error'
}

export interface Mask {
  text: string
}

export const overlay = reactive({ toast: undefined as Toast | undefined, masks: [] as Mask[] })

let timer = 0

function show(text: string | undefined, duration = 2500, icon?: Toast['icon']) {
  if (!text) return
  clearTimeout(timer)
  overlay.toast = { text, icon }
  timer = window.setTimeout(() => (overlay.toast = undefined), duration)
}

/** For a text that takes a while to read, in milliseconds. */
export const longToast = 4000

/** A toast without icon. */
export const showNone = (text: string | undefined, duration?: number) => show(text, duration)

export const showSuccess = (text: string, duration?: number) => show(text, duration, 'success')
export const showError = (text: string, duration?: number) => show(text, duration, 'error')

/** Shows a loading mask and returns the function that hides it. */
export function showLoading(text = '加载中'): () => void {
  const mask = reactive({ text })
  overlay.masks.push(mask)
  return () => {
    const at = overlay.masks.indexOf(mask)
    if (at >= 0) overlay.masks.splice(at, 1)
  }
}
