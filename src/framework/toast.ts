// Toasts and loading masks.
import { reactive } from 'vue'

interface Toast {
  text: string
  icon?: 'success' | 'error'
}

export const overlay = reactive({ toast: undefined as Toast | undefined, masks: [] as { text: string }[] })

let timer = 0

export function showToast(text: string, options: { icon?: Toast['icon']; duration?: number } = {}) {
  clearTimeout(timer)
  overlay.toast = { text, icon: options.icon }
  timer = window.setTimeout(() => (overlay.toast = undefined), options.duration ?? 2500)
}

/** Shows a loading mask and returns the function that hides it. */
export function showLoading(text = '加载中'): () => void {
  const mask = reactive({ text })
  overlay.masks.push(mask)
  return () => {
    const at = overlay.masks.indexOf(mask)
    if (at >= 0) overlay.masks.splice(at, 1)
  }
}
