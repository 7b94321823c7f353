// Questions over a page. Pages await the answer and keep no "shown" flags.
import { markRaw, type Component } from 'vue'
import { kept, top } from './stack'
import { overlay, showLoading, showNone } from './toast'
import { serverVersion } from './views'

type Loader<C> = () => Promise<{ default: C }>
type PropsOf<C> = C extends abstract new (...args: never) => { $props: infer P } ? P : never
type AnswerOf<C> = PropsOf<C> extends { onAnswer?: (...args: infer A) => unknown } ? A[0] : undefined
type OwnProps<C> = Omit<
  PropsOf<C>,
  'onAnswer' | 'key' | 'ref' | 'ref_for' | 'ref_key' | 'class' | 'style' | `onVnode${string}`
>

let lastKey = 0
const loaded = new Map<unknown, Component>()
/** Loaders that have failed before: a second failure while the server answers needs a reload. */
const failed = new Set<unknown>()

/**
 * Shows a component over the page until it emits `answer`. Closing the page, or the
 * component's own way out, answers `undefined`. Its code is fetched when it is first asked.
 */
export async function openDialog<C extends Component>(
  load: Loader<C>,
  props: OwnProps<C>,
): Promise<AnswerOf<C> | undefined> {
  const page = top.value
  const component = loaded.get(load) ?? (await fetchComponent(load))
  if (!component || !page || !kept.value.includes(page)) return undefined
  return new Promise((resolve) => {
    const key = ++lastKey
    const answer = (value?: unknown) => {
      const at = page.dialogs.findIndex((dialog) => dialog.key === key)
      if (at >= 0) page.dialogs.splice(at, 1)
      page.onBack.delete(giveUp)
      resolve(value as AnswerOf<C>)
    }
    const giveUp = () => {
      answer()
      return true
    }
    page.onBack.add(giveUp)
    page.dialogs.push({ key, component, props, answer, above: [...overlay.masks] })
  })
}

/** The loading mask also blocks the back key, so a stalled download must not keep it up. */
const fetchTimeout = 30_000

/** Fetches a component's code under a loading mask. Shows a toast and returns `undefined` when that fails. */
export async function fetchComponent<C extends Component>(load: Loader<C>): Promise<C | undefined> {
  const close = showLoading()
  try {
    const timedOut = new Promise<never>((_, reject) => setTimeout(reject, fetchTimeout, new Error('timeout')))
    const component = markRaw((await Promise.race([load(), timedOut])).default)
    loaded.set(load, component)
    return component
  } catch (error) {
    console.error(error)
    const version = await serverVersion()
    const isStuck = failed.has(load) && version === 'same'
    failed.add(load)
    if (version === 'newer') showNone('柚栈有新版本了，请刷新页面后重试')
    else showNone(isStuck ? '没有打开，请刷新页面后重试' : '网络不给力，请稍后重试')
    return undefined
  } finally {
    close()
  }
}

const askDialog = () => import('./AskDialog.vue')
const choiceSheet = () => import('./ChoiceSheet.vue')

/** True for the button that agrees, false for the other one, `undefined` when closed. An empty `cancel` leaves one button. */
export const ask = (text: string, options: { title?: string; ok?: string; cancel?: string } = {}) =>
  openDialog(askDialog, { text, ...options })

/** The index of the chosen entry, `undefined` when closed. */
export const choose = (entries: string[], title?: string) => openDialog(choiceSheet, { entries, title })
