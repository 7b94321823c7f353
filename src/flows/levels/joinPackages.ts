// The packages that open the levels of a merchant's 柚商 scheme.
import { computed, reactive, ref, shallowRef } from 'vue'
import { defaultMerchId, PackageAudience, type JoinLevelInfo } from '@/api/levels'
import { latest } from '@/framework/page'
import { isLost, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { usePagedList } from '@/flows/lists/pagedList'

/**
 * The user's role is tested first: a business user gets `merchant` even in the default shop.
 */
function audienceAt(MerchId: number): PackageAudience {
  if (session.user.IsBusiness) return PackageAudience.merchant
  return MerchId === defaultMerchId ? PackageAudience.defaultShop : PackageAudience.otherShop
}

export function useJoinPackages() {
  const findLevels = latest((MerchId: number) =>
    postUrl('ShopInfo/GetJoinShopCategory', {
      MerchId,
      UserId: session.user.Id,
    }),
  )
  const levels = ref<JoinLevelInfo[]>([])
  // A shallowRef reacts only to a new object, so a change replaces the whole pair instead of
  // writing `Level` into it.
  const asked = shallowRef({ MerchId: 0, Level: 0 })

  const goods = usePagedList(
    asked,
    ({ MerchId, Level }, PageIndex) =>
      postUrl('ShopInfo/GetJoinShopInfo', {
        MerchId,
        Level,
        PageIndex,
        PageSize: 20,
        UserId: session.user.Id,
        Type: audienceAt(MerchId),
      }),
    (reply) => reply.JoinShopInfo,
  )

  /** The index of the selected level. */
  const chosen = computed({
    // Gives -1 while no level matches, as before the first load.
    get: () => levels.value.findIndex(({ Level }) => Level === asked.value.Level),
    set: (index) => (asked.value = { ...asked.value, Level: levels.value[index]?.Level ?? 0 }),
  })

  /** Keeps the selected level, unless the merchant has changed or `levelId` names another. False when the answer is lost. */
  async function load(MerchId: number, levelId = 0): Promise<boolean> {
    const reply = await findLevels(MerchId)
    // Leaves before anything is assigned, so levels and selection stay as they were.
    if (!reply || isLost(reply)) return false
    levels.value = reply.JoinLevelInfo ?? []
    const wanted = levels.value.find(({ Id }) => Id === levelId)
    // The merchant is compared too, since the same `Level` number under another merchant is a
    // different selection.
    const kept = levels.value.find(
      ({ Level }) => MerchId === asked.value.MerchId && Level === asked.value.Level,
    )
    // `levelId` is matched by `Id`, but the selection holds `Level`. With level 2 selected and no
    // `levelId`, 2 stays if it is still listed, else the first level is taken; an empty list gives
    // 0.
    const Level = (wanted ?? kept ?? levels.value[0])?.Level ?? 0
    // An unchanged selection assigns nothing to `asked`, so its goods are refreshed explicitly.
    // This isn't awaited: true speaks for the levels only.
    if (kept && kept.Level === Level) void goods.refresh()
    else if (Level) asked.value = { MerchId, Level }
    return true
  }

  return reactive({ levels, chosen, goods, load })
}
