// Loading, checking and saving one store or selling goods.
import { computed, watch } from 'vue'
import { CashierList, type CashierGoods } from '@/api/storeGoods'
import { useLoad } from '@/components/base/load'
import { useSendOnce } from '@/components/base/sendOnce'
import { useForm } from '@/components/forms/form'
import { isFullyPriced } from '@/rules/goods/goodsOptions'
import {
  paysStandardFee,
  serviceFee,
  standardCost,
  type StoreGoodsPrices,
} from '@/rules/goods/storeGoodsPrices'
import { postUrl, rowsOf, submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { readShopCounts } from '../shopCounts'
import { useHandBack } from '../specs/specEditors'
import type { GoodsFormKind, PriceRule } from './goodsForms'
import { newGoods, readStoreGoods, writeStoreGoods, type GoodsValues } from './goodsRecord'

/** Every goods has a name: without one the server has sent nothing but defaults. */
const goodsIn = ({ CashierGoodsDetailsInfo: goods }: { CashierGoodsDetailsInfo?: CashierGoods }) =>
  goods?.Title ? goods : undefined

/** `Id` is 0 for a new goods, which starts in the category `CategoryId`. */
export function useStoreGoodsForm(kind: GoodsFormKind, Id: number, CategoryId: number) {
  const { IsCell } = kind
  const MerchId = session.user.Id
  const seller = computed(() => ({
    IsJoin: session.user.IsJoin,
    max_ratio: Number(session.user.max_ratio) || 0,
  }))
  const mayTypeCost = computed(() => !!(kind.costCap || seller.value.IsJoin))

  const categories = useLoad(
    () => postUrl('ShopInfo/GetStoreCategoryInfo', { MerchId, IsCell }),
    (reply) => reply.ShopGoodsCategoryListInfo,
  )

  async function loadGoods() {
    const reply = postUrl('StoreInfo/GetCashierGoodsDetailsInfo', { Id, IsCell })
    await readShopCounts()
    return reply
  }
  /** The form, and so its button, shows only once this has its record. */
  const stored = Id ? useLoad(loadGoods, goodsIn) : undefined

  async function readLatest() {
    const accepted = (answer: Parameters<typeof goodsIn>[0]) => !!goodsIn(answer)
    const answer = await submit('StoreInfo/GetCashierGoodsDetailsInfo', { Id, IsCell }, { accepted })
    return answer?.CashierGoodsDetailsInfo && readStoreGoods(answer.CashierGoodsDetailsInfo)
  }

  const once = useSendOnce({
    verb: '保存',
    loading: '正在保存',
    edited: Id,
    /** A new goods is known by its uploaded picture. */
    async records({ CategoryId, image }: GoodsValues) {
      const Type = CategoryId ? CashierList.goodsOfCategory : CashierList.categories
      const request = { Type, MerchId, Id: CategoryId || '', IsCell } as const
      const reply = await postUrl('StoreInfo/GetCashierGoodsCategoryInfo', request)
      const listed = rowsOf(reply, ({ CashierGoodsListInfo }) => CashierGoodsListInfo)
      return listed && listed.filter((goods) => goods.image === image).map((goods) => goods.Id)
    },
  })

  const handBack = useHandBack()
  const form = useForm<GoodsValues, unknown>(
    { ...newGoods(MerchId), ...kind.defaults, Id, CategoryId },
    {
      checks: (goods) => [
        [!goods.Title.trim(), '请输入商品名称'],
        [!goods.image, '请上传商品主图'],
        [goods.HasOption && !isFullyPriced(goods.specs.matrix), '请设置规格参数'],
        ...kind.priceChecks(goods, seller.value),
      ],
      load: Id ? undefined : () => readShopCounts().then(() => ({})),
      latest: Id ? readLatest : undefined,
      send: (goods) =>
        once.send(goods, (made = 0) => postUrl(kind.save, writeStoreGoods({ ...goods, Id: made }))),
      done: () => handBack('refresh', { refresh: true }),
    },
  )
  const { values } = form

  const takePrices = ({ ProductPrice, CostPrice }: StoreGoodsPrices) =>
    Object.assign(values, { ProductPrice, CostPrice, InCome: serviceFee({ ProductPrice, CostPrice }) })

  watch(
    () => stored?.data,
    (record) => {
      if (!record) return
      form.fill(readStoreGoods(record))
      // A merchant who can't type the cost could not save a goods that pays too small a fee.
      const { ProductPrice } = values
      if (!mayTypeCost.value && !paysStandardFee(values))
        takePrices({ ProductPrice, CostPrice: standardCost(ProductPrice) })
    },
  )

  /** A cost that the merchant can't type waits for a ratio that allows it. */
  const waits = ({ ProductPrice, CostPrice }: Partial<StoreGoodsPrices>) =>
    !mayTypeCost.value && !!Number(ProductPrice) && !Number(CostPrice)

  function withCost<Prices extends Partial<StoreGoodsPrices>>(prices: Prices): Prices {
    if (!waits(prices)) return prices
    const { ProductPrice = 0 } = prices
    const { CostPrice } = kind.priceTyped({ ProductPrice, CostPrice: 0 }, seller.value)
    return CostPrice ? { ...prices, CostPrice } : prices
  }

  function addOptionCosts() {
    const { specs } = values
    values.specs = { ...specs, matrix: specs.matrix.map((row) => row.map(withCost)) }
  }

  watch(
    () => seller.value.max_ratio,
    (_, before) => {
      addOptionCosts()
      // A form that comes back as it was typed is told nothing new.
      const isNews = before !== undefined || withCost(values) !== values
      if (waits(values) && isNews) applyRule(kind.priceTyped)
    },
    { immediate: true },
  )

  /** The options may come from a page that still knew the former ratio. */
  function takeLowest(prices: StoreGoodsPrices) {
    addOptionCosts()
    takePrices(withCost(prices))
  }

  function applyRule(rule: PriceRule | undefined) {
    const { toast, ...fields } = rule?.(values, seller.value) ?? {}
    Object.assign(values, fields)
    showNone(toast)
  }

  return { form, stored, categories, seller, mayTypeCost, applyRule, takeLowest }
}
