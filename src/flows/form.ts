// A form from its loading to its sending. What was typed survives every refusal.
import { reactive, ref } from 'vue'
import { goBack, openPage } from '@/framework/navigation'
import { after, noMultipleClicks, onClose } from '@/framework/page'
import { firstProblem, type Check } from '@/rules/checks'
import { isLost, postUrl, showNone, type Reply } from '@/utils/httpClient'

interface FormSteps<Values extends object, R extends Reply> {
  /** Reads what is being edited; its fields go out again, also those that the form doesn't show. */
  load?: () => Promise<Partial<Values> | undefined>
  /** The first problem is told instead of sending. */
  checks?: (values: Values) => Check[]
  /** Endpoint and record, or a call of the page's own. */
  send: (values: Values) => [path: string, data: object] | Promise<R | undefined>
  /** The answer got lost: finds out whether it was done all the same. */
  recover?: (values: Values) => Promise<boolean>
  done: (values: Values, reply?: R) => unknown
  /** Text of the mask while it is sent. */
  loading?: string
}

/** Uploads that are still under way, which `submit` waits for. False: one failed, and the user has been told. */
export const uploads = new Set<Promise<boolean>>()

export function addUpload(upload: Promise<boolean>) {
  uploads.add(upload)
  void upload.finally(() => uploads.delete(upload))
}

/** For `done`: the page closes once the user has read how it went; until then nothing is sent again. */
export const leaveAfter = (ms: number) => new Promise<void>((left) => after(ms, () => left(goBack())))

export function useForm<Values extends object, R extends Reply = Reply>(
  start: Values,
  { load, checks, send, recover, done, loading = '正在提交' }: FormSteps<Values, R>,
) {
  const values = reactive({ ...start }) as Values
  const ready = ref(!load)
  let loaded = read()
  let left = false
  onClose(() => (left = true))

  async function read() {
    if (!load) return
    const found = await load()
    if (!found) return
    Object.assign(values, found)
    ready.value = true
  }

  const submit = noMultipleClicks(async () => {
    await loaded
    if (!ready.value) await (loaded = read())
    if (!ready.value) return showNone('内容没有加载出来，请检查网络后重试')
    // Who leaves meanwhile doesn't want it sent.
    if ((await Promise.all(uploads)).includes(false) || left) return
    const problem = firstProblem(checks?.(values) ?? [])
    if (problem) {
      showNone(problem[1])
      if (problem[2]) openPage(problem[2])
      return
    }
    const wanted = send(values)
    const options = { loading, quiet: !!recover }
    const reply = Array.isArray(wanted) ? await postUrl<R>(...wanted, options) : await wanted
    const recovered = isLost(reply) && (await recover?.(values))
    if (!recovered) {
      if (!reply) return void (recover && showNone('网络连接失败，请稍后重试'))
      if (reply.Result === false) return showNone(reply.Info || '提交失败，请重试')
    }
    await done(values, reply)
  })

  return reactive({ values, ready, submit, reload: () => (loaded = read()) })
}
