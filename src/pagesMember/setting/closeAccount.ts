// Closing the account for good: the server deletes it, then this device is signed out.
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { readRecord } from '@/rules/json'
import { readStore } from '@/framework/store'
import { longToast, showLoading, showNone } from '@/framework/toast'
import { uploadFile } from '@/phone/files'
import { config } from '@/utils/config'
import { session } from '@/utils/session'
import { loadHoldings, type Holding } from './holdings'

const title = '注销账号'

/** True when the user gives all of it up; otherwise he is led to where it can be taken out. */
async function givesUp(holdings: Holding[]): Promise<boolean> {
  if (!holdings.length) return true
  const [button, page] = holdings.find(({ way }) => way)?.way ?? ['不注销了']
  const list = holdings.map(({ text }) => text).join('\n')
  const stays = await ask(`注销后以下内容全部失效，无法找回：\n${list}`, {
    title,
    cancel: '放弃并注销',
    ok: button,
  })
  if (stays && page) openPage(page[0], page[1])
  return stays === false
}

export async function closeAccount(): Promise<void> {
  const closeSearch = showLoading('正在查询余额和订单')
  const holdings = await loadHoldings()
  closeSearch()
  if (!holdings) return showNone('没有查到账号的余额和订单，请稍后再注销')
  if (!(await givesUp(holdings))) return
  const sure = await ask('亲，您确定要注销账号吗？', { title, cancel: '不注销了', ok: '确认注销' })
  if (!sure) return
  const close = showLoading('正在注销')
  const Token = readStore(config.Token) ?? ''
  const answer = await uploadFile(config.CloseAccountUrl, { UserId: String(session.user.Id) }, { Token })
  close()
  const reply = readRecord<{ Result?: boolean; Info?: string }>(answer)
  if (!reply) return showNone('没有收到结果，账号可能已经注销。请重新登录确认', longToast)
  if (!reply.Result) return showNone(reply.Info || '注销没有完成，请稍后重试')
  session.leave()
  showNone('注销成功')
}
