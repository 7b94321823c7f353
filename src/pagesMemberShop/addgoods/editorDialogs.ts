// The dialogs and pages that the editor's rows open; each puts its answer into the form.
import { reactive } from 'vue'
import type { StoredGoods } from '@/api/goodsEditing'
import type { GoodsParam } from '@/api/goodsSpecs'
import { pickRegion } from '@/components/dialogs'
import { specEditors } from '@/components/merchant/specs/specEditors'
import { openDialog } from '@/framework/ask'
import { usePick } from '@/framework/usePick'
import { readList } from '@/rules/json'
import { session } from '@/utils/session'
import type { GoodsForm } from './goodsForm'
import { lowestCost, numberOf } from './goodsRules'

/**
 * None of these components is imported until its function is called, so listing a dialog here
 * doesn't load its code with the editor.
 */
const suxinmodal = () => import('./suxinmodal.vue')
const pricemodal = () => import('./pricemodal.vue')
const buylevelmodal = () => import('./buylevelmodal.vue')
const xzbuymodal = () => import('./xzbuymodal.vue')
const minutePicker = () => import('./MinutePicker.vue')

export function editorDialogs(form: GoodsForm, stored?: StoredGoods) {
  const storedParams = readList<GoodsParam>(stored?.ShopGoods.ShopParam ?? '')
  // `Object.assign` skips an undefined source, so a dialog that gives no answer changes nothing.
  // Otherwise just the keys in the answer are overwritten, on the same `form` object that the rows
  // read.
  const take = (answer: Partial<GoodsForm> | undefined) => void Object.assign(form, answer)
  const pickParams = usePick({ param: (edited) => (form.ShopParam = edited) })
  // `??` falls back to the stored parameters only while `ShopParam` is unset. An edit that removes
  // every parameter leaves `[]`, which still wins, so the stored ones don't come back.
  const params = () => form.ShopParam ?? storedParams

  // The ticks outlast their dialog, also one that was closed without confirming.
  const LevelInfo = reactive(
    (session.user.LevelInfo ?? []).map(({ Id, LevelName }) => ({
      id: Id,
      levelName: LevelName,
      ischeck: form.BuyLevels.some(({ id }) => Number(id) === Id),
    })),
  )

  return {
    params,
    editAttributes: async () => take(await openDialog(suxinmodal, { current: form })),
    editPrices: async () =>
      take(
        await openDialog(pricemodal, {
          current: form,
          // A package of the scheme may have set a lower one.
          leastCost: Math.min(lowestCost(stored), numberOf(form.CostPrice)),
          HasOption: form.HasOption,
        }),
      ),
    editLevels: async () => take(await openDialog(buylevelmodal, { LevelInfo })),
    editLimits: async () => take(await openDialog(xzbuymodal, { current: form })),

    // `params()` runs on each call, so a second visit starts from the last edit, not from what was
    // loaded.
    editParams: () => pickParams(specEditors.online.params, { param: JSON.stringify(params()) }),

    async editPlace() {
      const start = { province: String(form.Province), city: String(form.City), town: String(form.Area) }
      const region = await pickRegion(start)
      // Leave before the destructuring, which would throw without a region.
      if (!region) return
      const { province, city, town } = region
      // `OriginPlace` joins province and city only: 浙江省 and 杭州市 give "浙江省 杭州市". The town goes into
      // `Area` alone.
      take({ OriginPlace: `${province} ${city}`, Province: province, City: city, Area: town })
    },

    async editTime(field: 'StatustimeStart' | 'StatustimeEnd', title: string) {
      // Without an answer the field gets its own value back, so a time that was null stays null.
      form[field] = (await openDialog(minutePicker, { title, start: form[field] })) ?? form[field]
    },
  }
}

export type EditorDialogs = ReturnType<typeof editorDialogs>
