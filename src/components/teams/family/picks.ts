// Picking members as the recipients of a group message.
import { computed, reactive, shallowReactive } from 'vue'
import type { Myteam } from '@/api/teamLists'
import { goBack } from '@/framework/navigation'
import { emit } from '@/framework/page'
import { showNone } from '@/framework/toast'

const mostRecipients = 200

/** Picks are kept by Id, so they outlast a change of the list's kind and a refresh. */
export function usePicks(loaded: () => Myteam[]) {
  const picked = shallowReactive(new Map<number, Myteam>())
  const has = ({ LoginAuthId }: Myteam) => picked.has(LoginAuthId)
  /** A message reaches only those who have a chat id. */
  const reachable = computed(() => loaded().filter(({ ImUid }) => ImUid))
  const all = computed(() => reachable.value.length > 0 && reachable.value.every(has))

  function set(member: Myteam, ticked: boolean) {
    if (ticked) picked.set(member.LoginAuthId, member)
    else picked.delete(member.LoginAuthId)
  }

  function toggle(member: Myteam) {
    if (member.ImUid) set(member, !has(member))
    else showNone('该成员还没有开通聊天')
  }

  function setAll(ticked: boolean) {
    for (const member of reachable.value) set(member, ticked)
  }

  let finished = false
  function finish() {
    if (finished) return
    if (picked.size > mostRecipients) return showNone(`每次发送最多${mostRecipients}条`)
    finished = true
    emit(
      'selectlist',
      [...picked.values()].map((member) => ({ ...member, checked: true, _id: member.ImUid ?? '' })),
    )
    goBack()
  }

  return reactive({ count: computed(() => picked.size), all, has, toggle, setAll, finish })
}
