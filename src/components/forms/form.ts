// A form from its loading to its sending. What was typed survives every refusal, and a reload.
import { reactive, ref } from 'vue'
import { openPage } from '@/framework/navigation'
import { keep, noMultipleClicks, onClose } from '@/framework/page'
import type { Route } from '@/framework/routes'
import { firstProblem, type Check } from '@/rules/checks'
import { mergeEdits } from '@/rules/mergeEdits'
import { networkLost } from '@/utils/httpClient'
import { showLoading, showNone } from '@/framework/toast'
import { useFieldCheck } from './fieldProblems'

interface FormSteps<Values extends object, Sent> {
  /** Reads what is being edited; its fields go out again, also those that the form doesn't show. */
  load?: () => Promise<Partial<Values> | undefined>
  /**
   * Reads an edited record again before it goes out whole: customers buy from its stock, and another phone may have
   * changed it. Mostly a `submit`: `undefined`, after its toast, sends nothing.
   */
  latest?: () => Promise<Partial<Values> | undefined>
  /** The first problem is shown as a toast instead of sending. */
  checks?: (values: Values) => Check<Route>[]
  /** Mostly a `submit`: shows its own failure and then resolves with `undefined` or false. */
  send: (values: Values) => Promise<Sent | undefined | false>
  done: (values: Values, reply: Sent) => unknown
  /** False for passwords and codes, and in a dialog, which a reload closes. */
  keeps?: boolean
}

const textsOf = (values: object) =>
  Object.fromEntries(Object.entries(values).map(([field, value]) => [field, JSON.stringify(value)]))

/** Uploads that are still under way, which `submit` waits for. False: one failed, and a toast has said so. */
export const uploads = new Set<Promise<boolean>>()

export function addUpload(upload: Promise<boolean>) {
  uploads.add(upload)
  void upload.finally(() => uploads.delete(upload))
}

/** For `done`: the page closes once the user has read how it went; until then nothing is sent again. */
export const leaveAfter = (ms: number, leave: () => void) =>
  new Promise<void>((left) => setTimeout(() => left(leave()), ms))

export function useForm<Values extends object, Sent>(
  start: Values,
  { load, latest, checks, send, done, keeps = true }: FormSteps<Values, Sent>,
) {
  const values = reactive({ ...start }) as Values
  const fieldCheck = useFieldCheck()
  let saved = textsOf(values)
  /** What the fields were that had been changed before a reload. Their record may still be loading. */
  let earlier: Partial<Values> = {}
  const changes = () =>
    Object.fromEntries(
      Object.entries(values).filter(
        ([field, value]) => field in earlier || JSON.stringify(value) !== saved[field],
      ),
    ) as Partial<Values>
  /** What the changed fields were before. */
  const origins = () => {
    const texts = Object.keys(changes()).map((field) => [field, JSON.parse(saved[field] ?? 'null')])
    return { ...Object.fromEntries(texts), ...earlier } as Partial<Values>
  }
  if (keeps) {
    keep('formOrigins', origins, (kept) => (earlier = kept))
    keep('form', changes, (kept) => Object.assign(values, kept))
  }

  /** Takes over the record, with what was `changed` here from what it `was`. A field that it lacks stays. */
  function merge(record: Partial<Values>, changed: Partial<Values>, was: Partial<Values>) {
    Object.assign(values, record)
    Object.assign(values, mergeEdits(changed, was, { ...values }))
    saved = { ...saved, ...textsOf(record) }
    earlier = {}
  }

  /** Shows the record that is edited. Of what was typed, only that from before a reload stays. */
  function fill(record: Partial<Values>) {
    const restored = Object.entries(values).filter(([field]) => field in earlier)
    merge(record, Object.fromEntries(restored) as Partial<Values>, earlier)
  }

  const ready = ref(!load)
  let loaded = read()
  let left = false
  onClose(() => (left = true))

  async function read() {
    if (!load) return
    const found = await load()
    if (!found) return
    fill(found)
    ready.value = true
  }

  const submit = noMultipleClicks(async () => {
    await loaded
    if (!ready.value) await (loaded = read())
    if (!ready.value) return showNone(networkLost)
    // A user who has left the page meanwhile doesn't want it sent.
    if ((await Promise.all(uploads)).includes(false) || left) return
    const problem = firstProblem([fieldCheck(), ...(checks?.(values) ?? [])])
    if (problem) {
      showNone(problem[1])
      if (problem[2]) openPage(problem[2])
      return
    }
    if (latest) {
      const close = showLoading('正在保存')
      const now = await latest().finally(close)
      if (left || !now) return
      merge(now, changes(), origins())
    }
    const reply = await send(values)
    if (!reply) return
    saved = textsOf(values)
    earlier = {}
    await done(values, reply)
  })

  return reactive({ values, ready, submit, fill, reload: () => (loaded = read()) })
}
