// Loads a goods for the editor, and the lists that its pickers offer.
import { reactive, ref, shallowRef } from 'vue'
import { CategoryDepth, type StoredGoods } from '@/api/goodsEditing'
import { SaleZone } from '@/api/levels'
import { answerOf, postUrl, problemText, rowsOf, type Reply, type Settled } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

export interface Choices<Entry> {
  entries: Entry[]
  /** The server has told the list: an entry that is missing doesn't exist. */
  loaded: boolean
  /** Asks the server while the list is empty. */
  load: () => Promise<unknown>
  /** The same after a tap: false, with a toast, when that fails. */
  ready: () => Promise<boolean>
}

function choicesOf<R extends Reply, Entry>(
  request: () => Promise<Settled<R>>,
  pick: (reply: R) => Entry[] | null | undefined,
): Choices<Entry> {
  const entries = shallowRef<Entry[]>([])
  const loaded = ref(false)

  /** Resolves with the text of a failure. */
  async function load() {
    if (entries.value.length) return
    const reply = await request()
    const found = rowsOf(reply, pick)
    loaded.value = !!found
    entries.value = found ?? []
    if (!answerOf(reply)) return problemText(reply)
  }
  async function ready() {
    const problem = await load()
    showNone(problem)
    return !problem
  }
  return reactive({ entries, loaded, load, ready }) as Choices<Entry>
}

const zoneCategories = (Type: SaleZone) =>
  choicesOf(
    () => postUrl('ShopInfo/GetSaleCategoryInfo', { Type }),
    (reply) => reply.SaleCategoryInfo,
  )

/** Every goods has a name: without one the server has sent nothing but defaults. */
export const goodsIn = ({ Data }: { Data?: StoredGoods }) => (Data?.ShopGoods?.Title ? Data : undefined)

/** `Id` 0: a new goods. */
export function editorSource(Id: number) {
  let stored: StoredGoods | undefined
  let asking: ReturnType<typeof askPlatform> | undefined
  const askPlatform = () =>
    postUrl('BShopInfo/GetShopCategoryInfo', { TypeOne: 1, Id: '', TypeTwo: CategoryDepth.top })
  /** One reply fills two lists. */
  const platform = () => (asking ??= askPlatform().finally(() => (asking = undefined)))

  const lists = {
    topCategories: choicesOf(platform, (reply) => reply.Data?.ListShopCategoryInfo),
    packages: choicesOf(platform, (reply) => reply.Data?.JoinLevelInfo),
    shopCategories: choicesOf(
      () => postUrl('ShopInfo/GetShopCategoryInfo', { MerchId: session.user.Id }),
      (reply) => reply.ShopGoodsCategoryListInfo,
    ),
    purchasing: zoneCategories(SaleZone.purchasing),
    boutique: zoneCategories(SaleZone.boutique),
    templates: choicesOf(
      () =>
        postUrl('BShopInfo/GetListDispatchInfo', {
          MerchId: stored?.ShopGoods.MerchId ?? session.user.Id,
          DispatchId: stored?.ShopGoodsChild?.DispatchId ?? 0,
        }),
      (reply) => reply.Data?.ListDispatchInfo,
    ),
  }

  /** Only the goods itself has to arrive: a picker asks again for a list that is missing. */
  async function load() {
    const general = [lists.topCategories, lists.packages, lists.shopCategories].map((list) => list.load())
    const [reply] = await Promise.all([Id ? postUrl('BShopInfo/GetGoodsInfo', { Id }) : null, ...general])
    const answer = reply && answerOf(reply)
    stored = answer ? goodsIn(answer) : undefined
    if (!stored) return reply
    const { IsJoinFl, IsJinPin } = stored.ShopGoods
    await Promise.all([
      lists.templates.load(),
      IsJoinFl && lists.purchasing.load(),
      IsJinPin && lists.boutique.load(),
    ])
    return reply
  }

  return { lists, load }
}

export type EditorLists = ReturnType<typeof editorSource>['lists']

/** Ids are compared by value: some arrive as text. */
export const entryWith = <Entry extends { Id: number }>({ entries }: Choices<Entry>, Id: unknown) =>
  entries.find((entry) => Number(entry.Id) === Number(Id))
