// Who invited a new member. Only a person that the server has found counts, and never the user.
import { ref } from 'vue'
import { platformReferrer } from '@/api/account'
import { keepValue } from '@/framework/page'
import { isInviteCode, memberKey } from '@/rules/member'
import { inviteCode, referrerId } from '@/rules/inviteCode'
import { answerOf, postUrl, problemText } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/** `given`: referrers by priority; `own`: the user's Ids. */
export function useInviter(given: (string | number | undefined)[], own: number[]) {
  const referrers = given.map(referrerId).filter((Id) => Id > 0 && !own.includes(Id))
  // The platform stands in only where no person has invited the user.
  const preset = referrers.find((Id) => Id !== platformReferrer) ?? referrers[0]
  const first = preset ? String(inviteCode(preset)) : ''
  /** Invitation code or mobile. */
  const text = ref(first)
  keepValue('inviter', text)
  let search: { typed: string; Id: Promise<number> } | undefined

  /** The Id of the person in the field; 0, after a toast, when there is none. */
  async function find(): Promise<number> {
    const typed = text.value
    if (search?.typed !== typed) search = { typed, Id: lookUp(typed) }
    const Id = await search.Id
    if (text.value !== typed) return find()
    // A refused text is looked up anew with the next try; a found person is shown by invitation code.
    search = undefined
    if (Id) {
      text.value = String(inviteCode(Id))
      search = { typed: text.value, Id: Promise.resolve(Id) }
    }
    return Id
  }

  async function lookUp(typed: string): Promise<number> {
    const key = memberKey(typed)
    const reply =
      key &&
      (await postUrl('UserInfo/GetZzUserInfo', {
        UserId: session.user.Id || undefined,
        ExtensionCode: '',
        Mobile: '',
        ...key,
      }))
    const Id = answerOf(reply)?.Id ?? 0
    if (Id && !own.includes(Id)) return Id
    if (!key) showNone('请输入正确的邀请码')
    else showNone(Id ? '推荐人不能为自己' : problemText(reply, '请输入正确的手机号/邀请码'))
    return 0
  }

  /** Takes a copied invitation code, unless the user has typed meanwhile. */
  function takeCopied(copied: string) {
    const code = copied.trim()
    if (text.value === first && isInviteCode(code) && !own.includes(referrerId(code))) text.value = code
  }

  return { text, find, takeCopied }
}
