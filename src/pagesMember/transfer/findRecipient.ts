// Asking who is to receive a transfer.
import type { TransferRecipient } from '@/api/selling'
import { findMember } from '@/components/dialogs'
import { findAnybody } from '@/components/teams/memberSearch'

/** The member whom the user has seen and confirmed; `undefined` when the user cancels. */
export async function findRecipient({
  title = '请输入接收人的手机号/邀请码',
  placeholder = '邀请人的手机号/邀请码',
} = {}): Promise<TransferRecipient | undefined> {
  let recipient: TransferRecipient | undefined
  await findMember({
    title,
    placeholder,
    invites: '',
    missing: '请输入正确的手机号/邀请码',
    find: findAnybody,
    async take(_key, { Id = 0, RealName, NickName, Mobile }) {
      recipient = { Name: RealName || NickName || '', Mobile: Mobile ?? '', LoginAuthId: Id }
      return true
    },
  })
  return recipient
}
