/*
 * Sends web requests through `answer` and checks the replies for uploads, drawn pictures,
 * /backstage and the services. `start` gives each test a backend with its own `db`, so what one
 * test changes there doesn't reach the next. Where a reply alone proves too little, tests write to
 * `db`, or read it or use `call` afterwards.
 */
import { expect, test } from 'vitest'
import { createBackend } from '../index'

const host = 'http://localhost'

function start() {
  const backend = createBackend()
  // A body turns the call into a POST, because a `Request` with GET may not carry one.
  const send = async (path: string, body?: BodyInit) =>
    (await backend.answer(new Request(host + path, { method: body ? 'POST' : 'GET', body })))!
  const token = backend.tokenOf(101)
  const { Temp_Data, Bucket_Url } = backend.call(
    'UserInfo/GetQiNiuUploadToken',
    { Bucket: 'main' },
    token,
  ) as Record<string, string>
  const upload = (changes: Record<string, string | Blob> = {}) => {
    const form = new FormData()
    const file = new File(['picture'], 'a.jpg', { type: 'image/jpeg' })
    // `changes` is spread last, so a test replaces one field while the others stay valid, and a
    // refusal can only come from that field.
    const fields = { file, token: Temp_Data!, key: 'wx/toux/800000101/1.jpg', ...changes }
    for (const [name, value] of Object.entries(fields)) form.append(name, value)
    return send('/services/upload', form)
  }
  return { ...backend, send, upload, Bucket_Url }
}

test('an uploaded picture is served at the address that the app puts together', async () => {
  const { upload, send, Bucket_Url } = start()
  const { key } = (await (await upload()).json()) as { key: string }
  expect(await (await send(Bucket_Url + key)).text()).toBe('picture')
})

// The first token names an existing account, but its last part isn't the signature. The second
// case keeps the good token, so it passes that check and fails on the file's type.
test.each<[string, Record<string, string | Blob>, number]>([
  ['a token of nobody', { token: '104:main:0' }, 401],
  ['a page in place of a picture', { file: new File(['<script>'], 'a.html', { type: 'text/html' }) }, 400],
])('the object store refuses %s', async (_name, changes, status) => {
  expect((await start().upload(changes)).status).toBe(status)
})

test('names in drawn pictures and on /backstage stay text', async () => {
  const { send, db } = start()
  const name = encodeURIComponent('<script>alert(1)</script>')
  expect(await (await send(`/pictures/goods/${name}.svg`)).text()).not.toContain('<script')
  db.notices.push({ title: '</script><b>', content: '', payload: { session_id: '', page: '' } })
  expect(await (await send('/backstage')).text()).not.toContain('</script><b>')
})

// The port belongs to the origin, so 8000 counts as foreign. Browsers send the text `null` for
// pages without an origin of their own, such as sandboxed ones.
test.each([
  ['http://localhost', 1],
  ['http://localhost:8000', 0],
  ['https://evil.example', 0],
  ['null', 0],
])('a form that %s sends to /backstage moves on %i days', async (Origin, days) => {
  const { answer, db } = start()
  const body = new URLSearchParams({ title: '进入下一天', id: '1' })
  await answer(new Request(`${host}/backstage`, { method: 'POST', headers: { Origin }, body }))
  expect(db.daysAhead).toBe(days)
})

test.each(['/services/wechat/s/drama-1', '/services/offer?name=x'])(
  '%s never runs in the app’s origin',
  async (path) => {
    const { headers } = await start().send(path)
    // The lookahead rejects `same-origin` anywhere after `sandbox`: `sandbox allow-scripts`
    // passes, `sandbox allow-same-origin` doesn't.
    expect(headers.get('Content-Security-Policy')).toMatch(/^sandbox(?!.*same-origin)/)
  },
)

test('an unknown endpoint is a 404 without result, other addresses are not the backend’s', async () => {
  const { send, answer } = start()
  const reply = await send('/api/UserInfo/constructor', '{}')
  expect([reply.status, await reply.json()]).toEqual([404, { Result: false }])
  expect(await answer(new Request(`${host}/src/main.ts`))).toBeUndefined()
})

test('a closed account is gone, its mobile stays taken', async () => {
  const { answer, tokenOf, call } = start()
  const Token = tokenOf(104)
  // Without a body, `formData()` fails and the service gets an empty form, so the header alone
  // decides.
  await answer(new Request(`${host}/services/close-account`, { method: 'POST', headers: { Token } }))
  expect(call('UserInfo/GetAUserInfo', {}, Token)).toMatchObject({ Result: false })
  expect(call('Public/UserInfo/IsMobileExistence', { Mobile: '13900000104' })).toMatchObject({ Info: '1' })
})
