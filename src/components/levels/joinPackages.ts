// The packages that open the levels of a merchant's 柚商 scheme.
import { computed, reactive, ref, shallowRef } from 'vue'
import { PackageAudience, SchemeLevel, type JoinLevelInfo } from '@/api/levels'
import { defaultMerchId } from '@/api/knownMerchants'
import { latest } from '@/framework/page'
import { answerOf, postUrl, problemText } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { asOnlyPage, usePagedList } from '@/components/lists/pagedList'

function audienceAt(MerchId: number): PackageAudience {
  if (session.user.IsBusiness) return PackageAudience.merchant
  return MerchId === defaultMerchId ? PackageAudience.defaultShop : PackageAudience.otherShop
}

export type JoinPackages = ReturnType<typeof useJoinPackages>

/** Without `paged`, all packages of a level come in one reply. */
export function useJoinPackages({ paged = true } = {}) {
  const findLevels = latest((MerchId: number) =>
    postUrl('ShopInfo/GetJoinShopCategory', {
      MerchId,
      UserId: session.user.Id,
    }),
  )
  const levels = ref<JoinLevelInfo[]>([])
  /** The state of the last request for the levels. */
  const state = ref<'loading' | 'failed' | 'known'>('loading')
  /** Why that request failed. */
  const problem = ref('')
  const member = shallowRef<{ IsJoin: boolean; JoinLevel: number }>({
    IsJoin: false,
    JoinLevel: SchemeLevel.none,
  })
  const asked = shallowRef({ MerchId: 0, Level: 0 })

  const goods = usePagedList(
    asked,
    ({ MerchId, Level }, PageIndex) => {
      const request = { MerchId, Level, UserId: session.user.Id, Type: audienceAt(MerchId) }
      return paged
        ? postUrl('ShopInfo/GetJoinShopInfo', { ...request, PageIndex, PageSize: 20 })
        : postUrl('ShopInfo/GetJoinShopInfo', request).then(asOnlyPage)
    },
    (reply) => reply.JoinShopInfo,
  )

  /** The index of the selected level. */
  const chosen = computed(() => levels.value.findIndex(({ Level }) => Level === asked.value.Level))
  const choose = (index: number) => (asked.value = { ...asked.value, Level: levels.value[index]?.Level ?? 0 })

  /** Keeps the selected level, unless the merchant has changed or `levelId` names another. False when the load fails. */
  async function load(MerchId: number, levelId = 0): Promise<boolean> {
    state.value = 'loading'
    const reply = await findLevels(MerchId)
    const answer = answerOf(reply)
    if (!answer) {
      problem.value = problemText(reply)
      state.value = 'failed'
      return false
    }
    state.value = 'known'
    member.value = { IsJoin: !!answer.IsJoin, JoinLevel: answer.JoinLevel ?? SchemeLevel.none }
    levels.value = answer.JoinLevelInfo ?? []
    const wanted = levels.value.find(({ Id }) => Id === levelId)
    const kept = levels.value.find(
      ({ Level }) => MerchId === asked.value.MerchId && Level === asked.value.Level,
    )
    const Level = (wanted ?? kept ?? levels.value[0])?.Level ?? 0
    if (kept && kept.Level === Level) void goods.refresh()
    else if (Level) asked.value = { MerchId, Level }
    return true
  }

  return reactive({ levels, state, problem, member, chosen, choose, goods, load })
}
