// Questions over a page. Pages await the answer and keep no "shown" flags.
import { defineAsyncComponent, markRaw, type Component } from 'vue'
import { top } from './stack'

type Loader<C> = () => Promise<{ default: C }>
type PropsOf<C> = C extends abstract new (...args: never) => { $props: infer P } ? P : never
type AnswerOf<C> = PropsOf<C> extends { onAnswer?: (...args: infer A) => unknown } ? A[0] : undefined
type OwnProps<C> = Omit<
  PropsOf<C>,
  'onAnswer' | 'key' | 'ref' | 'ref_for' | 'ref_key' | 'class' | 'style' | `onVnode${string}`
>

let lastKey = 0
const loaded = new Map<unknown, Component>()

/**
 * Shows a component over the page until it emits `answer`. Closing the page, or the
 * component's own way out, answers nothing. Its code is fetched when it is first asked.
 */
export function openDialog<C extends Component>(
  load: Loader<C>,
  props: OwnProps<C>,
): Promise<AnswerOf<C> | undefined> {
  const page = top.value
  if (!page) return Promise.resolve(undefined)
  if (!loaded.has(load)) loaded.set(load, markRaw(defineAsyncComponent(load as Loader<Component>)))
  return new Promise((resolve) => {
    const key = ++lastKey
    page.dialogs.push({
      key,
      component: loaded.get(load)!,
      props,
      answer(value) {
        const at = page.dialogs.findIndex((dialog) => dialog.key === key)
        if (at >= 0) page.dialogs.splice(at, 1)
        resolve(value as AnswerOf<C>)
      },
    })
  })
}

const askDialog = () => import('./AskDialog.vue')
const choiceSheet = () => import('./ChoiceSheet.vue')

/** True for the button that agrees, false for the other one, nothing when closed. An empty `cancel` leaves one button. */
export const ask = (text: string, options: { title?: string; ok?: string; cancel?: string } = {}) =>
  openDialog(askDialog, { text, ...options })

/** The place of the chosen entry, nothing when closed. */
export const choose = (entries: string[], title?: string) => openDialog(choiceSheet, { entries, title })
