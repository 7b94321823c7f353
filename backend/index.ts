// The local backend: answers the platform's API from memory.
import { answerPage } from './host/backstagePage'
import { byId, remember, timeNow, type Db } from './core/db'
import { isRecord, type Fields } from './core/fields'
import { asPromised, type Contract } from './host/contract'
import { answerPicture } from './host/pictures'
import { answerService } from './host/services'
import { signInReply } from './account/signIn'
import { createToken, userOfToken } from './account/tokens'
import { Refusal, type Endpoint, type Reply } from './core/topic'
import { topics } from './topics'
import { userRecord } from './account/users'

export type { Db } from './core/db'

export interface Backend {
  db: Db
  /** One call of the API; `undefined` for an endpoint that doesn't exist. */
  call(path: string, data?: unknown, token?: string): Reply | undefined
  /** Answers a web request; `undefined` when its address isn't the backend's. */
  answer(request: Request): Promise<Response | undefined>
  /** For tests: a token of an account, and the device store of a phone signed in with it. */
  tokenOf(Id: number): string
  signedIn(Id: number): Record<string, unknown>
}

const actions = topics.flatMap((topic) => topic.backstage ?? [])
const endpoints: Record<string, Endpoint> = Object.assign({}, ...topics.map((topic) => topic.endpoints))

/** For a call that needs a session, without one or with one that has ended. */
const notSignedIn = { Result: false, Info: '请先登录' }

const day = 86_400_000

function fill(db: Db) {
  for (const { tables } of topics) Object.assign(db, tables?.())
  for (const { start } of topics) start?.(db)
}

/** With a contract, pages are answered its fields alone. */
export function createBackend(contract: Contract = {}): Backend {
  const settled: Db['settled'] = Object.assign({}, ...topics.map((topic) => topic.settled))
  // The topics' tables follow in `fill`.
  const db = { settled, now: (): number => Date.now() + db.daysAhead * day } as Db
  fill(db)

  function call(path: string, data?: unknown, token = ''): Reply | undefined {
    const endpoint = Object.hasOwn(endpoints, path) ? endpoints[path] : undefined
    if (!endpoint) return undefined
    const request: Fields = isRecord(data) ? data : {}
    const user = userOfToken(db, token)
    if (typeof endpoint !== 'function') return change(() => endpoint.forAll(db, user, request, token))
    return user ? change(() => endpoint(db, user, request, token)) : notSignedIn
  }

  /** Runs one step as a whole: when it is refused or breaks, all its changes are rolled back. */
  function change(step: () => Reply): Reply {
    const rollBack = remember(db)
    try {
      const reply = step() ?? {}
      if (typeof reply !== 'object') return reply
      // A copy, as it would come over the network: later changes don't show in it.
      return JSON.parse(JSON.stringify({ Result: true, ServerTime: timeNow(db), ...reply })) as object
    } catch (error) {
      rollBack()
      if (!(error instanceof Refusal)) throw error
      return { Result: false, Info: error.message, ServerTime: timeNow(db), ...error.extra }
    }
  }

  async function answer(request: Request): Promise<Response | undefined> {
    const { pathname, origin } = new URL(request.url)
    db.host = `${origin}/`
    if (pathname.startsWith('/api/')) {
      const data: unknown = await request.json().catch(() => undefined)
      const path = pathname.slice(5)
      const reply = call(path, data, request.headers.get('Token') ?? '')
      if (reply === undefined) return Response.json({ Result: false }, { status: 404 })
      return Response.json(asPromised(reply, contract[path]), { status: reply === notSignedIn ? 401 : 200 })
    }
    if (pathname.startsWith('/services/')) return answerService(db, request)
    if (pathname.startsWith('/pictures/')) return answerPicture(db, request)
    if (pathname === '/backstage')
      return answerPage(db, request, { actions, change, restart: () => fill(db) })
    return undefined
  }

  const known = (Id: number) => {
    const user = byId(db.users, Id)
    if (!user) throw new Error(`no account ${Id}`)
    return user
  }

  function signedIn(Id: number) {
    const user = known(Id)
    const { UserInfo } = asPromised(
      { UserInfo: userRecord(db, user) },
      contract['UserInfo/GetAUserInfo'],
    ) as Record<string, unknown>
    const account = { ...signInReply(db, user), payment: 'wxpay', AppType: 1, IsAlipayWeb: 0 }
    return {
      YOZSTALL: account.Token,
      YOZSTALLIM: account.ImToken,
      WXUSERDATA: { ...account, payList: [{ type: 'wechat' }, { type: 'alipay' }] },
      WXUSERAllDATA: UserInfo,
    }
  }

  return { db, call, answer, signedIn, tokenOf: (Id) => createToken(db, known(Id)) }
}
