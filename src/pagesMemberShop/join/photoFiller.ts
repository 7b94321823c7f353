// A document's photo fills the application.
import { ref } from 'vue'
import { keepValue } from '@/framework/page'

const valuesOf = (record: object): Record<string, unknown> => Object.fromEntries(Object.entries(record))

/**
 * Takes over what a photo says, except where somebody has typed something else since `start` or the last photo. `own` are the
 * fields that tell whose document it is: what an earlier photo has filled in there goes in any case.
 */
export function photoFiller<Form extends object>(form: Form, start: Partial<Form>) {
  const filled = ref<Record<string, unknown>>({})
  keepValue('filled', filled)
  return (read: Partial<Form>, own: string[]) => {
    const [now, before] = [valuesOf(form), valuesOf(start)]
    const isTyped = (name: string) =>
      now[name] && now[name] !== before[name] && now[name] !== filled.value[name]
    const former = own.filter((name) => !isTyped(name)).map((name) => [name, ''])
    const taken = Object.entries(read).filter(([name]) => own.includes(name) || !isTyped(name))
    Object.assign(form, Object.fromEntries([...former, ...taken]))
    filled.value = { ...filled.value, ...read }
  }
}
