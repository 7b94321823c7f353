// Questions over a page. Pages await the answer and keep no "shown" flags.
import { markRaw, type Component } from 'vue'
import AskDialog from './AskDialog.vue'
import { alive, top } from './stack'
import { overlay, showLoading, showNone } from './toast'
import { newVersion, serverVersion } from './views'

type Loader<C> = () => Promise<{ default: C }>
type PropsOf<C> = C extends abstract new (...args: never) => { $props: infer P } ? P : never
type AnswerOf<C> = PropsOf<C> extends { onAnswer?: (...args: infer A) => unknown } ? A[0] : undefined
type OwnProps<C> = Omit<
  PropsOf<C>,
  'onAnswer' | 'key' | 'ref' | 'ref_for' | 'ref_key' | 'class' | 'style' | `onVnode${string}`
>

let lastKey = 0
/** Part of the app's first file: it also tells that other code didn't come. */
const askDialog = async () => ({ default: AskDialog })
const loaded = new Map<unknown, Component>([[askDialog, markRaw(AskDialog)]])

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
  if (!component || !page || !alive.value.includes(page)) return undefined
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
/** No `Error`: for its stack the browser would read the app's first file a second time. */
const tooSlow = 'importing a module took too long'

/** Tells why code didn't come, and offers to reload where that helps. */
async function tellMissingCode(error: unknown) {
  const close = showLoading()
  const version = error === tooSlow ? 'unreachable' : await serverVersion()
  close()
  if (version === 'unreachable') return showNone('网络不给力，请稍后重试')
  const why = version === 'newer' ? newVersion : '没有打开，重新加载后再试一次'
  if (!(await ask(why, { ok: '重新加载', cancel: '以后再说' }))) return
  location.reload()
  await new Promise(() => {}) // whoever waits must do nothing more
}

let telling: Promise<void> | undefined

/** Follows an import that a tap or a picture needs: it still rejects, but after the user has read why. */
export async function missingCode(error: unknown): Promise<never> {
  console.error(error)
  await (telling ??= tellMissingCode(error).finally(() => (telling = undefined)))
  throw error
}

/** Fetches code that a tap needs, under a loading mask. */
export function fetchCode<Code>(load: () => Promise<Code>): Promise<Code> {
  const close = showLoading()
  const timedOut = new Promise<never>((_, reject) => setTimeout(reject, fetchTimeout, tooSlow))
  return Promise.race([load(), timedOut]).finally(close).catch(missingCode)
}

/** The same for a component; `undefined` when it doesn't come. */
export async function fetchComponent<C extends Component>(load: Loader<C>): Promise<C | undefined> {
  const code = await fetchCode(load).catch(() => undefined)
  if (!code) return undefined
  const component = markRaw(code.default)
  loaded.set(load, component)
  return component
}

const choiceSheet = () => import('./ChoiceSheet.vue')

/** True for the button that agrees, false for the other one, `undefined` when closed. An empty `cancel` leaves one button. */
export const ask = (text: string, options: { title?: string; ok?: string; cancel?: string } = {}) =>
  openDialog(askDialog, { text, ...options })

/** The index of the chosen entry, `undefined` when closed. */
export const choose = (entries: string[], title?: string) => openDialog(choiceSheet, { entries, title })
