// What a desktop computer's keyboard does with pieces that are made for fingers. `mouse.ts` loads it.
import { watch } from 'vue'
import { covers } from './cover'
import { fields } from './focus'

const isField = (element: Element) => element.matches(fields) && !element.matches('[readonly]')

/** What Enter does in a field of one line: the browser knows only the button of a form, and Vant keeps it from that. */
function mainButton(field: HTMLInputElement) {
  if (field.form) return field.form.querySelector<HTMLElement>('[type=submit]')
  return field.closest('[role=dialog]')?.querySelector<HTMLElement>('.van-button--primary, .ask-box .ok')
}

document.addEventListener('keypress', ({ key, target, defaultPrevented }) => {
  if (key !== 'Enter' || !(target instanceof HTMLInputElement) || !isField(target)) return
  const button = (defaultPrevented || !target.form) && mainButton(target)
  if (!button) return
  // Some fields check what was typed only when they are left, as by a click.
  target.blur()
  target.focus({ preventScroll: true })
  button.click()
})

// -- wheels and columns: the arrow keys turn them, the Tab key goes from one to the next

const entry = '.van-picker-column__item, [role=option]'
const chosen = '.van-picker-column__item--selected, [aria-selected=true]'

/** Where the Tab key stops in each column of a sheet. */
function stopsOf(sheet: Element) {
  const columns = new Set([...sheet.querySelectorAll(entry)].map((one) => one.parentElement!))
  return [...columns].map(
    (column) => column.querySelector<HTMLElement>(chosen) ?? column.querySelector<HTMLElement>(entry)!,
  )
}

function passColumns(event: KeyboardEvent, sheet: Element) {
  const stops = stopsOf(sheet)
  for (const one of sheet.querySelectorAll<HTMLElement>(entry)) one.tabIndex = stops.includes(one) ? 0 : -1
  const { DOCUMENT_POSITION_PRECEDING: before, DOCUMENT_POSITION_FOLLOWING: after } = Node
  const way = event.shiftKey ? before : after
  // `goRound` doesn't know them.
  if (stops.some((one) => document.activeElement!.compareDocumentPosition(one) & way)) event.stopPropagation()
}

function turn(from: Element, key: string) {
  const next = key === 'ArrowDown' ? from.nextElementSibling : from.previousElementSibling
  if (!(next instanceof HTMLElement)) return
  next.click()
  next.tabIndex = 0
  next.focus({ preventScroll: true })
}

/** The browser itself presses only its own buttons. */
const pressable = `[tabindex='0']:not(a, button, ${fields}), input[readonly], textarea[readonly]`

document.addEventListener(
  'keydown',
  (event) => {
    const { key, target } = event
    if (!(target instanceof HTMLElement)) return
    const sheet = target.closest('[role=dialog]')
    if (key === 'Tab') {
      if (sheet) passColumns(event, sheet)
    } else if (/^Arrow(Up|Down)$/.test(key) && target.matches(entry)) {
      event.preventDefault()
      turn(target, key)
    } else if (/^(Enter| )$/.test(key) && target.matches(pressable)) {
      event.preventDefault()
      target.click()
    }
  },
  true,
)

// Vant takes the focus from a field that only opens something, so that a phone shows no keyboard.
document.addEventListener(
  'focus',
  (event) => {
    if (event.target instanceof Element && event.target.matches('[readonly]')) event.stopPropagation()
  },
  true,
)

// The Tab key doesn't lead below what the phone shows over the app.
watch(
  () => covers.length,
  (count) => document.querySelector('#app')!.toggleAttribute('inert', count > 0),
)
