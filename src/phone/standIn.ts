// What stands in for a phone in a browser: its own services where it has them, else a sheet
// that names the service and lets the user choose how it ends. Those sheets belong to the local
// backend: a build for a real platform has `notHere` in their place.
import { createApp } from 'vue'
import { settings } from './start'

/** The service's own words about what went wrong (perhaps none); `undefined` when it worked. */
export type Failure = string | undefined

interface Settled {
  result: unknown
  ready: Promise<void>
}

/** Page tests note the calls here and settle them (`test/phone.ts`). */
export const rehearsal: { called?: (service: unknown, args: unknown[]) => Settled | undefined } = {}

interface Service<Args extends unknown[], Result> {
  (...args: Args): Promise<Result>
  /** Why it can't be used here, if so. A page asks this before it sends, spends or lets somebody type. */
  readonly missing?: string
}

/**
 * A service that never rejects: when it breaks down, it answers `broken`. One that `leaves`
 * the app lets it know by `resume` that the user is back.
 */
export function service<Args extends unknown[], Result>(
  name: string,
  run: Service<Args, Result>,
  broken: NoInfer<Result>,
  { leaves = false } = {},
): Service<Args, Result> {
  async function call(...args: Args): Promise<Result> {
    let result: Result
    try {
      const settled = rehearsal.called?.(call, args)
      await settled?.ready
      result = settled ? (settled.result as Result) : await run(...args)
    } catch (error) {
      console.error(name, error)
      result = broken
    }
    if (leaves) document.dispatchEvent(new Event('resume'))
    return result
  }
  return Object.assign(call, { missing: run.missing })
}

export const notHereText = (what: string) => `${what}需要在手机 App 中使用，网页版暂不支持`

/** What a browser does in place of a service that only a phone has. */
export const instead = <Args extends unknown[], Result>(
  what: string,
  run: (...args: Args) => Promise<Result>,
): Service<Args, Result> => Object.assign(run, { missing: notHereText(what) })

/** It says that the service is missing, then ends with `result`. */
export const notHere = <const Result>(what: string, result: Result): Service<[], Result> =>
  instead(what, async () => {
    await settings.offerApp?.(notHereText(what))
    return result
  })

/** The same for a service that answers at once. */
export function instantService<Args extends unknown[], Result>(
  run: (...args: Args) => Result,
): (...args: Args) => Result {
  return function call(...args) {
    const settled = rehearsal.called?.(call, args)
    return settled ? (settled.result as Result) : run(...args)
  }
}

type View<Props, Answer> = new (...args: never) => {
  $props: Props & { onAnswer?: (answer: Answer) => unknown }
}

/** Shows a component above the app until it emits `answer`. A step back closes it where that has an answer, too. */
export async function showView<Props extends object, Answer>(
  load: () => Promise<{ default: View<Props, Answer> }>,
  props: NoInfer<Props>,
  back?: { answer: NoInfer<Answer> },
): Promise<Answer> {
  const { default: view } = await (settings.fetchCode?.(load) ?? load())
  const place = document.body.appendChild(document.createElement('div'))
  place.className = 'phone-view'
  return new Promise((resolve) => {
    function onAnswer(answer: Answer) {
      uncover?.()
      app.unmount()
      place.remove()
      resolve(answer)
    }
    const uncover = settings.cover?.(() => back && onAnswer(back.answer))
    const app = createApp(view, { ...props, onAnswer })
    app.mount(place)
  })
}

export interface SheetProps {
  /** The service's name. */
  title: string
  /** What the page handed over: texts, or a label with its value. Empty ones are left out. */
  lines?: (string | undefined | [label: string, value: string | undefined])[]
  picture?: string | Blob
}

/** Shows the sheet with one button an outcome. */
export async function askSheet<Outcome>(
  sheet: SheetProps & { outcomes: [text: string, value: Outcome][] },
  back?: { answer: Outcome },
): Promise<Outcome> {
  return (await showView(() => import('./sheets/Sheet.vue'), sheet, back)) as Outcome
}

/** For what a browser opens only during a tap, or soon after it. */
export function askForTap(title: string, button: string): Promise<boolean> {
  const outcomes: [string, boolean][] = [
    [button, true],
    ['取消', false],
  ]
  return askSheet({ title, outcomes }, { answer: false })
}

/** Browsers open files and cameras only for some seconds after a tap: later, the sheet asks for a new one. */
export const afterTap = async (title: string, button: string) =>
  navigator.userActivation?.isActive !== false || askForTap(title, button)
