// The packages that open the levels of a merchant's 柚商 scheme.
import { computed, reactive, ref, shallowRef } from 'vue'
import { latest } from '@/framework/page'
import { isLost, postUrl, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { usePagedList } from './pagedList'

export interface JoinLevel {
  Id: number
  /** The number by which its goods are found. */
  Level: number
  LevelName: string
}

export interface JoinPackage {
  Id: number
  Thumb: string
  Title: string
  ProductPrice: number
  JoinLevel: number
}

/** Which goods of a level are offered: 3 to merchants, 2 in other shops than the platform's own, else 1. */
const kindFor = (MerchId: number) => (session.user.IsBusiness ? 3 : MerchId === 3 ? 1 : 2)

export function useJoinPackages() {
  const findLevels = latest((MerchId: number) =>
    postUrl<Reply & { JoinLevelInfo?: JoinLevel[] }>('ShopInfo/GetJoinShopCategory', {
      MerchId,
      UserId: session.user.Id,
    }),
  )
  const levels = ref<JoinLevel[]>([])
  const asked = shallowRef({ MerchId: 0, Level: 0 })

  const goods = usePagedList(
    asked,
    ({ MerchId, Level }, PageIndex) =>
      postUrl<Reply & { JoinShopInfo?: JoinPackage[] }>('ShopInfo/GetJoinShopInfo', {
        ...{ MerchId, Level, PageIndex, PageSize: 20 },
        UserId: session.user.Id,
        Type: kindFor(MerchId),
      }),
    (reply) => reply.JoinShopInfo,
  )

  /** The place of the level in view. */
  const chosen = computed({
    get: () => levels.value.findIndex(({ Level }) => Level === asked.value.Level),
    set: (place) => (asked.value = { ...asked.value, Level: levels.value[place]?.Level ?? 0 }),
  })

  /** What is in view stays there, unless the merchant is another one or `levelId` names a level. */
  async function load(MerchId: number, levelId = 0): Promise<boolean> {
    const reply = await findLevels(MerchId)
    if (isLost(reply)) return false
    levels.value = reply.JoinLevelInfo ?? []
    const wanted = levels.value.find(({ Id }) => Id === levelId)
    const kept = levels.value.find(
      ({ Level }) => MerchId === asked.value.MerchId && Level === asked.value.Level,
    )
    const Level = (wanted ?? kept ?? levels.value[0])?.Level ?? 0
    if (kept && kept.Level === Level) void goods.refresh()
    else if (Level) asked.value = { MerchId, Level }
    return true
  }

  return reactive({ levels, chosen, goods, load })
}
