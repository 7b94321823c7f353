// The page /backstage: a button for each step that somebody outside the app would take.
import { timeText, type Db } from '../core/db'
import type { Reply, StaffAction } from '../core/topic'

/**
 * What the caller lends to the page, so that this module needs no knowledge of how changes are
 * stored.
 */
interface Stage {
  actions: StaffAction[]
  /**
   * answerPage catches nothing itself: it expects a refused step to come back from here as a reply
   * with Info.
   */
  change: (step: () => Reply) => Reply
  restart: () => void
}

/**
 * Both the button and the dispatch in answerPage use this text, so no action may bear the same
 * title.
 */
const restartTitle = '重新开始'

/**
 * Numeric references cover both kinds of quote, so the result fits attributes as well as text: `<`
 * becomes `&#60;`. String() lets numeric ids through.
 */
const escape = (content: unknown) => String(content).replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** JSON that is safe inside a script element. */
const inScript = (value: unknown) => JSON.stringify(value).replace(/</g, '\\u003c')

/** Every web page in the same browser can send forms here; its browser then names where they come from. */
function isForeign({ headers, url }: Request): boolean {
  // A request without this header is let through. An opaque origin arrives as the text `null`,
  // matches no host and counts as foreign.
  const origin = headers.get('Origin')
  return origin !== null && origin.replace(/^https?:/, '') !== `//${new URL(url).host}`
}

/**
 * A POST performs one action and redirects; the GET that follows renders the page with the outcome
 * from the address.
 */
export async function answerPage(
  db: Db,
  request: Request,
  { actions, change, restart }: Stage,
): Promise<Response> {
  if (request.method === 'POST') {
    // Has to come before the body is read and any action runs.
    if (isForeign(request)) return new Response('只能在后台页面上操作', { status: 403 })
    const form = new URLSearchParams(await request.text())
    const title = form.get('title') ?? ''
    // Actions are found by title, so titles must be unique: the first match wins.
    const action = actions.find((one) => one.title === title)
    if (title === restartTitle) restart()
    const reply = action && change(() => action.run(db, form.get('id') ?? ''))
    // A reply without Info, or with an empty one, is reported as done.
    const refusal = typeof reply === 'object' && 'Info' in reply ? reply.Info : ''
    // Redirect, so that a reload doesn't repeat the action.
    const outcome = new URLSearchParams({ outcome: `${title}：${refusal || '完成'}` })
    // 303 makes the browser continue with a GET, and URLSearchParams encodes the Chinese text for
    // the header.
    return new Response(null, { status: 303, headers: { Location: `/backstage?${outcome}` } })
  }
  const outcome = new URL(request.url).searchParams.get('outcome') ?? ''
  // splice empties the shared array in place, so a notice is handed to one page load only. A POST
  // leaves it alone, and the GET after it picks up what the action sent.
  const notices = db.notices.splice(0)
  return new Response(html(db, actions, outcome, notices), {
    headers: { 'Content-Type': 'text/html; charset=utf-8', 'X-Frame-Options': 'DENY' },
  })
}

const button = (title: string, id: string | number, about: string) => `
  <form method="post" action="/backstage"><input type="hidden" name="title" value="${escape(title)}">
  <input type="hidden" name="id" value="${escape(id)}"><span>${escape(about)}</span><button>${escape(title)}</button></form>`

function section(db: Db, actions: StaffAction[], group: StaffAction['group']) {
  const rows = actions
    .filter((action) => action.group === group)
    .flatMap(({ title, cases }) => cases(db).map(({ id, about }) => button(title, id, about)))
  // Restarting is no StaffAction, as it runs outside change, so its button is added by hand; the
  // id 0 is not read.
  if (group === '开关') rows.push(button(restartTitle, 0, '清空所有数据，回到初始状态'))
  return `<section><h2>${group}</h2>${rows.join('') || '<p>现在没有待办</p>'}</section>`
}

/**
 * Also the order of the sections on the page.
 */
const groups = ['平台', '商家、快递员', '其他用户', '开关'] as const

/**
 * The script passes the notices on to other pages of the same origin through BroadcastChannel.
 * Everything inserted into markup goes through escape, but data in the script needs inScript,
 * since references are not decoded there.
 */
const html = (db: Db, actions: StaffAction[], outcome: string, notices: Db['notices']) => `<!doctype html>
<html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>后台 · 柚栈</title>
<style>
body { max-width: 860px; margin: 0 auto; padding: 16px; background: #f8f8f8; color: #333; font: 15px/1.5 system-ui, sans-serif }
h1 { font-size: 22px } h2 { margin: 0 0 8px; font-size: 17px }
section { margin: 12px 0; padding: 16px; border-radius: 8px; background: #fff }
form, li { display: flex; gap: 12px; align-items: center; justify-content: space-between; padding: 8px 0; border-top: 1px solid #f2f2f2 }
button { flex: none; padding: 6px 14px; border: 0; border-radius: 16px; background: #fe3a33; color: #fff; font: inherit; cursor: pointer }
span { min-width: 0; overflow-wrap: anywhere } ul { margin: 0; padding: 0 } p, time { color: #6d6d6d } [role=status] { padding: 10px 16px; border-radius: 8px; background: #e9f8ee; color: #167a3b }
</style>
<h1>后台</h1><p>这里替平台、商家、快递员和其他用户做他们的事。</p>
${outcome && `<div role="status">${escape(outcome)}</div>`}
${groups.map((group) => section(db, actions, group)).join('')}
<section><h2>最近的短信</h2>${sentMessages(db) || '<p>还没有短信</p>'}</section>
<script>
const channel = new BroadcastChannel('notices')
for (const notice of ${inScript(notices)}) channel.postMessage(notice)
</script></html>`

/**
 * Without messages this is 0, which is falsy and lets html show its placeholder. slice(11) cuts
 * off a date and its separator, leaving the time.
 */
const sentMessages = (db: Db) =>
  db.messages.length &&
  `<ul>${db.messages
    .slice(0, 20)
    .map(
      ({ Mobile, text, time }) =>
        `<li><b>${escape(Mobile)}</b><span>${escape(text)}</span><time>${timeText(time).slice(11)}</time></li>`,
    )
    .join('')}</ul>`
