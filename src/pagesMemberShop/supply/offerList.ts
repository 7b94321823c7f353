// The offers of a catalogue under the chosen category or search text.
import { reactive, ref } from 'vue'
import { OffersRefusal, type GoodsCategory } from '@/api/goodsLists'
import { usePagedList } from '@/components/lists/pagedList'
import { latest, onClose, usePage } from '@/framework/page'
import { top } from '@/framework/stack'
import { answerOf, postUrl, type AnswerOf, type Settled } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { topCategories, type Catalogue } from './catalogues'

const PageSize = '20'
/** After so many "not ready" answers a page is skipped. */
const mostRepeats = 5
const repeatPause = 1000
const notReady = '正在加载中，请稍等'

export function useOfferList({ list: path, endsAt }: Catalogue) {
  const page = usePage()
  const [[firstName, firstId]] = topCategories
  /** `Pcate` and `TCcates` also file what is imported. */
  const filter = reactive<Record<'Condition' | 'offerIds' | 'Pcate' | 'TCcates', string>>({
    Condition: firstName,
    offerIds: '',
    Pcate: firstId,
    TCcates: '',
  })
  const subCategories = ref<GoodsCategory[]>([])

  /** What the list shows: typing changes the filter, but not the next page. `undefined`: an empty list. */
  let query: { Condition: string; skipped: number; waitsFor?: Promise<unknown> } | undefined
  let repeats = 0
  onClose(() => (query = undefined))

  async function load(_: unknown, PageIndex: number): Promise<Settled<AnswerOf<Catalogue['list']>>> {
    const mine = query
    await mine?.waitsFor
    while (mine && mine === query) {
      const reply = await postUrl(path, {
        Condition: mine.Condition,
        PageSize,
        PageIndex: PageIndex + mine.skipped,
        UserId: session.user.Id,
        offerIds: filter.offerIds,
      })
      const code = Number(reply?.Code)
      if (code === OffersRefusal.noMore || mine !== query) break
      if (code !== OffersRefusal.notReady) {
        const answer = answerOf(reply)
        return answer ? { ...answer, TotalPage: (answer.TotalPage ?? 0) > endsAt ? Infinity : 0 } : reply
      }
      if (top.value === page) showNone(notReady)
      if (++repeats % mostRepeats === 0) mine.skipped++
      // A covered page asks again once it is back in front.
      do await new Promise((resolve) => setTimeout(resolve, repeatPause))
      while (mine === query && top.value !== page)
    }
    return { ShopGoodsInfo: [] }
  }
  const list = usePagedList(undefined, load, (reply) => reply.ShopGoodsInfo)

  function restart(waitsFor?: Promise<unknown>) {
    query = { Condition: filter.Condition, skipped: 0, waitsFor }
    void list.restart()
  }

  const askCategories = latest((Pcate: string) =>
    postUrl('AliCallBack/GetAliIndexCategory', {
      Pcate,
      Ccate: '',
      TCcates: '',
      Type: '1',
      UserId: session.user.Id,
      PageSize,
      PageIndex: 1,
    }),
  )

  async function loadSubCategories() {
    subCategories.value = []
    const found = answerOf(await askCategories(filter.Pcate))?.ShopCategoryList
    if (found) subCategories.value = found
  }

  /** `again`: it is the marked one already. */
  function chooseTop(Id: string, again = false) {
    filter.Pcate = Id
    filter.Condition = topCategories.find(([, other]) => other === Id)?.[0] ?? ''
    if (!again) restart(loadSubCategories())
    else if (query?.Condition === filter.Condition) void list.more()
    else restart()
  }

  function chooseSub({ Id, TypeName }: GoodsCategory) {
    Object.assign(filter, { TCcates: String(Id), Condition: TypeName })
    restart()
  }

  /** A large number means an offer: it is returned, and the list stays empty. */
  function search(): string | undefined {
    const offerIds = Number(filter.Condition) > 1_000_000 ? filter.Condition.trim() : ''
    Object.assign(filter, { Pcate: '', TCcates: '', offerIds })
    query = offerIds ? undefined : { Condition: filter.Condition, skipped: 0 }
    void list.restart()
    return offerIds || undefined
  }

  /** The marked category shows again. */
  function clearSearch(marked: string) {
    filter.offerIds = ''
    chooseTop(marked)
  }

  chooseTop(firstId)
  return { list, filter, subCategories, chooseTop, chooseSub, search, clearSearch }
}
