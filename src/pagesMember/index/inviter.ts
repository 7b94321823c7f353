// Who invited a new member. Only a person that the server has found counts, and never the user himself.
import { ref } from 'vue'
import { inviteCode, isInviteCode, memberKey, referrerId } from '@/rules/member'
import { postUrl, showNone, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** `given`: referrers in the order in which they count; `own`: the user's Ids. */
export function useInviter(given: (string | number | undefined)[], own: number[]) {
  const preset = given.map(referrerId).find((Id) => Id > 0 && !own.includes(Id))
  const first = preset ? String(inviteCode(preset)) : ''
  /** Invitation code or mobile. */
  const text = ref(first)
  let search: { typed: string; Id: Promise<number> } | undefined

  /** The Id of the person in the field; 0 when there is none, which the user has been told. */
  async function find(): Promise<number> {
    const typed = text.value
    if (search?.typed !== typed) search = { typed, Id: lookUp(typed) }
    const Id = await search.Id
    if (text.value !== typed) return find()
    // A refused text is looked up anew with the next try; a found person stands there by the code.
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
      (await postUrl<Reply & { Id?: number }>('UserInfo/GetZzUserInfo', {
        UserId: session.user.Id || undefined,
        ExtensionCode: '',
        Mobile: '',
        ...key,
      }))
    const Id = reply?.Id ?? 0
    if (Id && !own.includes(Id)) return Id
    if (!key) showNone('请输入正确的邀请码')
    else if (!reply) showNone('网络连接失败，请稍后重试')
    else showNone(Id ? '推荐人不能为自己' : reply.Info || '请输入正确的手机号/邀请码')
    return 0
  }

  /** Takes a copied invitation code, unless the user has typed meanwhile. */
  function takeCopied(copied: string) {
    const code = copied.trim()
    if (text.value === first && isInviteCode(code) && !own.includes(referrerId(code))) text.value = code
  }

  return { text, find, takeCopied }
}
