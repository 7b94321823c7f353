// The user's own shop: entering and sharing it, picking goods, and the two tiers for sale.
import { ShopCodes } from '@/api/cashier'
import { PayPageMethod } from '@/api/checkout'
import { EntryFee } from '@/api/onboarding'
import { canPayOrder } from '@/components/checkout/beforeOrder'
import type { CreateOrder } from '@/components/checkout/paymentOptions'
import { orderOnce } from '@/components/checkout/unpaidOrders'
import { orderLevel } from '@/components/levels/buyLevel'
import { shareShop } from '@/components/tasks/shopSharing'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { openMiniProgram } from '@/phone/weixin'
import { submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { visitProgram, type SubsidyTab } from './tab'

const shopPage = 'pagesCommission/userindex/index'
/**
 * A function, so that the user is read at each use; a constant would keep whoever was in the
 * session when the module loaded.
 */
const shopQuery = () => ({ mid: session.user.Id, mtype: session.user.MerchType })

/** False while a step is missing, to which it then leads. */
async function isOpen({ member, sheet, editShop }: SubsidyTab): Promise<boolean> {
  // Returns without a message of its own when the record can't be had, since the flags below would
  // mean nothing. A missing shop is dealt with before turning regular: without `IsBusiness` the
  // dialog opens even if `IsJoin` is set.
  if (!(await member.ready())) return false
  const { IsBusiness, IsJoin } = member.record
  if (IsBusiness && IsJoin) return true
  if (IsBusiness) sheet.show('turnRegular')
  else editShop()
  showNone(IsBusiness ? '请先选择转正成为正式店长' : '请设置店铺名称和店铺头像')
  return false
}

export async function enterShop(tab: SubsidyTab) {
  if (await isOpen(tab)) openPage(shopPage, shopQuery())
}

export async function shareMyShop(tab: SubsidyTab) {
  if (!(await isOpen(tab))) return
  // Read only after `isOpen`, which has made sure that the record is there.
  const { TShopName, ShopLogo } = tab.member.record
  const title = `我的微商城：${TShopName ?? ''}，诚邀您加入本店会员！`
  await shareShop(
    { route: shopPage, query: shopQuery(), title, image: ShopLogo ?? '', anonymous: true },
    '我的微商城地址：',
    '商城地址复制成功',
  )
}

/**
 * Unlike entering the shop, picking goods asks for `IsJoin` alone. Someone with a shop who hasn't
 * joined is moved from the selection panel to the one for turning regular.
 */
export async function pickGoods({ member, sheet, editShop }: SubsidyTab) {
  if (!(await member.ready())) return
  if (member.record.IsJoin) return openPage('pagesMemberShop/myxuanhuo/myxuanhuo')
  // A shop that was only just named is not in the user record yet.
  if (!session.user.IsBusiness && !member.record.IsBusiness) return void editShop()
  sheet.show('turnRegular')
  sheet.hide('selection')
}

export async function openCollecting({ member }: SubsidyTab) {
  if (!(await member.ready())) return
  if (member.record.IsBusiness)
    openPage('pagesMemberShop/paycode/payqrcode', { mtype: ShopCodes.withCollection, mid: session.user.Id })
  else openPage('pagesMemberShop/join/index', { tshop: EntryFee.free })
}

/**
 * Given to `submit` as the test of acceptance, so a reply without an order number counts as
 * refused.
 */
const hasNumber = ({ Temp_Data_One }: { Temp_Data_One?: string }) => !!Temp_Data_One

/**
 * What `buyTier` needs to sell a tier. `order` creates the order and resolves to its number, or to
 * something falsy when that fails.
 */
interface Tier {
  /** In yuan. */
  price: number
  name: string
  gifts: string
  order: CreateOrder
  /** The server may have it paid in the mini program. */
  viaProgram?: boolean
}

const refused = '下单失败，请联系客服'

export const managerTier: Tier = {
  price: 38,
  name: '店长会员',
  gifts: '10元补贴领取权限等',
  order: () => orderLevel(1, { tested: false, refused }),
}

export const boutiqueTier: Tier = {
  price: 100,
  name: '精品选货',
  gifts: 'Vip.2，全线产品包邮，少货必赔，品质保障，七天无理由退换，破损必赔等权限',
  // Goes through `orderOnce` under its own key. The optional chaining turns a failed request into
  // undefined, on which `buyTier` stops.
  order: () =>
    orderOnce('boutique', async () => {
      const options = { loading: '正在下单', accepted: hasNumber, refused }
      return (await submit('UserInfo/UpgradeJinPin', { UserId: session.user.Id }, options))?.Temp_Data_One
    }),
  viaProgram: true,
}

/**
 * The order of the steps matters: consent and `canPayOrder` come before `order`, so declining
 * creates nothing on the server. The bill is then fetched by order number, since the server and
 * not `price` says what is due and where it may be paid.
 */
export async function buyTier(tab: SubsidyTab, { price, name, gifts, order, viaProgram }: Tier) {
  const question = `请确定要支付${price}元开通${name}，一旦开通不支持退款，赠送1000绿色积分，${gifts}`
  if (!(await ask(question, { title: '温馨提示', ok: '确定开通', cancel: '取消开通' }))) return
  if (!(await canPayOrder(price))) return
  const oid = await order()
  if (!oid) return
  const due = await submit(
    'ShopInfo/GetMyOrderClickPayInfo',
    { UserId: session.user.Id, OrderSn: oid },
    { loading: '正在下单' },
  )
  if (!due) return
  const paytype = PayPageMethod.wechat
  // All three must hold: a tier that allows it, a bill that asks for it, and a phone where
  // `openMiniProgram` is present. Otherwise the app's own payment page opens. There `Number` lets
  // an amount sent as text match, so "38.00" equals 38, while 99 leaves `paytype` undefined.
  if (viaProgram && due.IsMiniPay && !openMiniProgram.missing)
    return visitProgram(tab, `/pagesCommission/pay/index?oid=${oid}&paytype=${paytype}&type=1`)
  // `paytype` starts the payment at once: only for the amount that the user has agreed to.
  openPage('pagesCommission/pay/index', {
    oid,
    own: 1,
    paytype: Number(due.Amount) === price ? paytype : undefined,
  })
}
