// Closing the account for good: the server deletes it, then this device is signed out.
import { ask } from '@/framework/ask'
import { readRecord } from '@/rules/json'
import { readStore } from '@/framework/store'
import { showLoading, showNone } from '@/framework/toast'
import { uploadFile } from '@/phone/files'
import { config } from '@/utils/config'
import { confirmed, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'

export async function closeAccount(): Promise<void> {
  const sure = await ask('亲，您确定要注销账号吗？', {
    title: '注销账号',
    cancel: '不注销了',
    ok: '确认注销',
  })
  if (!sure) return
  const close = showLoading('正在注销')
  const Token = readStore<string>(config.Token) ?? ''
  const answer = await uploadFile(config.CloseAccountUrl, { UserId: String(session.user.Id) }, { Token })
  close()
  if (!(await confirmed(readRecord<Reply>(answer), { refused: '注销没有完成，请稍后重试' }))) return
  session.leave()
  showNone('注销成功')
}
