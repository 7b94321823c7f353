// Binding accounts of other services to the signed-in user.
import { ask } from '@/framework/ask'
import { authorise, type Account } from '@/phone/accounts'
import { openLink } from '@/phone/apps'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { postUrl, showNone } from '@/utils/httpClient'
import { session } from '@/utils/session'

interface Binding {
  path: string
  record: (Code: string) => object
  done: string
  /** Said in place of the server's reason. */
  refused?: string
  /** Said when the service gives no code, unless one of the two below is. */
  failed: string
  cancelled?: string
  missing?: string
  /** Where its app is to be had. */
  download?: string
}

const withExtensionCode = (fields: object) => ({ ExtensionCode: session.account.ExtensionCode, ...fields })

const bindings: Record<Account, Binding> = {
  weixin: {
    path: 'Login/GetAppOpenid',
    record: (Code) => ({ Code, AppType: 1, Type: 1, Mobile: session.user.Mobile }),
    done: '绑定成功',
    failed: '绑定失败，请联系客服',
  },
  alipay: {
    path: 'Login/AliPayTiXian',
    record: (AuthCode) => withExtensionCode({ AuthCode }),
    done: '授权成功',
    failed: '授权失败，请重试',
    cancelled: '',
  },
  douyin: {
    path: 'Login/douyinLogin',
    record: (Code) => withExtensionCode({ Code }),
    done: '授权成功',
    failed: '授权失败，请重试',
    missing: '',
    download: config.DouyinLiteDownloadUrl,
  },
  wxwork: {
    path: 'Login/GetWorkUserid',
    record: (Code) => withExtensionCode({ Code }),
    done: '企业微信授权成功',
    refused: '企业微信授权失败',
    failed: '授权失败',
    cancelled: '取消授权',
    missing: '请先安装登陆企业微信，再申请提现',
    download: config.WorkDownloadUrl,
  },
}

/** True once the account is bound; the user is told how it ends. */
export async function bindAccount(account: Account): Promise<boolean> {
  const { path, record, done, refused, download, ...endings } = bindings[account]
  // iOS doesn't tell whether WeChat Work is there.
  if (account === 'wxwork' && globalData.isIpx && !(await hasWeChatWork())) return false
  const given = await authorise(account)
  if (typeof given === 'string') {
    showNone(endings[given] ?? endings.failed)
    if (given === 'missing' && download) await openLink(download)
    return false
  }
  const reply = await postUrl(path, record(given.code), { loading: '授权中' })
  if (reply) showNone(reply.Result ? done : refused || reply.Info || '授权失败，请重试')
  return !!reply?.Result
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
