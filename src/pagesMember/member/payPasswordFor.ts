import { askPayPassword, typePayPassword } from '@/components/dialogs'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/** The pay password that goes with a mobile to be confirmed; a user without one sets it first. */
export async function payPasswordFor(mobile: string, title: string): Promise<string | undefined> {
  if (!mobile) return void showNone('请输入手机号码')
  return session.user.PayPwdStatus
    ? typePayPassword(title)
    : askPayPassword({ title: '请输入6位支付密码', goOn: true })
}
