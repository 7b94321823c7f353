// Binding accounts of other services to the signed-in user.
import { appClient, bindWeixin } from '@/api/signIn'
import { ask } from '@/framework/ask'
import { authorise, type Account, type Authorised } from '@/phone/accounts'
import { openLink } from '@/phone/apps'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { submit, type Settled } from '@/utils/httpClient'
import { CreateGuid } from '@/utils/guid'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

interface Binding {
  /** Sends the service's authorisation code; resolves with `undefined` after a failure's toast. */
  send: (Code: string) => Promise<Settled>
  /** The toast for success. */
  done: string
  /** The toast when the service gives no code, unless one of the next two applies; empty for none. */
  failed: string
  cancelled?: string
  missing?: string
  /** The download page of the service's app. */
  download?: string
}

const userKey = () => session.account.ExtensionCode
const options = { loading: '授权中', refused: '授权失败，请重试' }

const bindings: Record<Account, Binding> = {
  weixin: {
    send: (Code) =>
      submit(
        'Login/GetAppOpenid',
        { Code, AppType: appClient, Type: bindWeixin, Mobile: session.user.Mobile },
        { ...options, tested: true },
      ),
    done: '绑定成功',
    failed: '绑定失败，请联系客服',
  },
  alipay: {
    send: (AuthCode) => submit('Login/AliPayTiXian', { AuthCode, ExtensionCode: userKey() }, options),
    done: '授权成功',
    failed: '授权失败，请重试',
    cancelled: '',
  },
  douyin: {
    send: (Code) => submit('Login/douyinLogin', { Code, ExtensionCode: userKey() }, options),
    done: '授权成功',
    failed: '授权失败，请重试',
    missing: '',
    download: config.DouyinLiteDownloadUrl,
  },
  wxwork: {
    send: (Code) =>
      submit(
        'Login/GetWorkUserid',
        { ExtensionCode: userKey(), Code },
        { ...options, refused: '企业微信授权失败' },
      ),
    done: '企业微信授权成功',
    failed: '授权失败',
    cancelled: '取消授权',
    missing: '请先安装登录企业微信，再申请提现',
    download: config.WorkDownloadUrl,
  },
}

/** Douyin's answer arrives by a link that any app could send: it must carry this request's random `state`. */
async function askForCode(account: Account): Promise<Authorised> {
  if (account !== 'douyin') return authorise(account)
  const state = CreateGuid()
  const given = await authorise(account, state)
  return typeof given === 'string' || given.state === state ? given : 'failed'
}

/** True once the account is bound; a toast shows the outcome. */
export async function bindAccount(account: Account): Promise<boolean> {
  if (authorise.missing) {
    showNone(authorise.missing)
    return false
  }
  const { send, done, download, ...endings } = bindings[account]
  // On iOS the app can't find out whether WeChat Work is installed.
  if (account === 'wxwork' && globalData.isIOS && !(await hasWeChatWork())) return false
  const given = await askForCode(account)
  if (typeof given === 'string') {
    showNone(endings[given] ?? endings.failed)
    if (given === 'missing' && download) await openLink(download)
    return false
  }
  if (!(await send(given.code))) return false
  void session.refresh() // payments and withdrawals name the account
  showNone(done)
  return true
}

async function hasWeChatWork(): Promise<boolean> {
  const installed = await ask('请您确定已经安装了企业微信？', {
    title: '温馨提示',
    ok: '已经安装',
    cancel: '现在下载',
  })
  if (installed === false) await openLink(config.WorkDownloadUrl)
  return !!installed
}
