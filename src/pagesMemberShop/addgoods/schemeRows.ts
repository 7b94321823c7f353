// The editor's rows for the platform's schemes: who sees a switch, who may turn it, and what follows.
import { vouchersPerYuan } from '@/api/goods'
import type { SchemePackage } from '@/api/goodsEditing'
import { amountText, times } from '@/rules/money'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { entryWith, type EditorLists } from './choices'
import type { GoodsForm } from './goodsForm'
import { asPackage, numberOf } from './goodsRules'
import { listPicker, rowsFor, type FormRow } from './rowKinds'

/**
 * Wraps a row's action so that it runs for a user whose `IsJoin` is set. Anybody else gets the
 * toast and the form stays untouched. The membership is read at the tap, not when the rows are
 * built.
 */
const forMembers =
  <Value>(action: (value: Value) => void) =>
  (value: Value) =>
    session.user.IsJoin ? action(value) : showNone('请您先加入柚商代理才可勾此选项')

/** `imported`: the goods comes from the wholesale marketplace. */
export function schemeRows(form: GoodsForm, lists: EditorLists, imported: boolean): (FormRow | false)[] {
  const { input, toggle } = rowsFor(form)
  const { IsAdmin, IsJoin: isMember } = session.user
  const seesZones = IsAdmin || isMember

  function turnVip(on: boolean) {
    form.IsVip = on
    if (on) showNone('支付后扣取38元店长费用')
  }

  // `Number` on both sides lets a level held as text match one held as a number. It is undefined
  // while the list has no entry of that level, and the picker then shows its placeholder.
  const ownPackage = lists.packages.entries.find(({ Level }) => Number(Level) === Number(form.JoinLevel))

  /** A goods is in one of these schemes at most. */
  const turnScheme = (scheme: 'IsJoin' | 'IsNineStatrs') => (on: boolean) => {
    // Has to be read before the reset below, which clears `IsJoin` as well.
    const wasPackage = form.IsJoin
    // Clears the whole group before the chosen one is set. With `IsJoin` on, turning on
    // `IsNineStatrs` leaves just that one true; turning a scheme off touches nothing but its own
    // field.
    if (on) Object.assign(form, { IsJoin: false, IsNineStatrs: false, IsRecommend: false, IsJoinZero: false })
    form[scheme] = on
    // A price still equal to the package's is taken as the package's own, so leaving the package
    // asks for a new one. A price that differs is kept without a word.
    const keepsPrice = ownPackage && numberOf(form.ProductPrice) === Number(ownPackage.Price)
    if (wasPackage && !form.IsJoin && keepsPrice) showNone('请设置商品价格')
  }

  const turnZone = (field: 'IsJoinFl' | 'IsJinPin', zone: 'purchasing' | 'boutique') =>
    forMembers((on: boolean) => {
      form[field] = on
      // Buyers would get the funds all the same.
      if (field === 'IsJoinFl' && !on) form.GiveFrozen = 0
      // Not awaited: the zone's picker waits for the list itself, through `ready()`, when it is
      // opened.
      void lists[zone].load()
    })

  const zonePicker = (label: string, field: 'FLLevel' | 'JPLevel', zone: 'purchasing' | 'boutique') =>
    listPicker(`${label}：`, {
      list: lists[zone],
      nameOf: ({ Brand_Name }) => Brand_Name,
      chosen: entryWith(lists[zone], form[field]),
      take: ({ Id }) => (form[field] = Id),
      placeholder: `请选择${label}`,
    })

  function takePackage(chosen: SchemePackage) {
    // A goods with options needs at least one row of them before a package can be applied, so
    // nothing in the form has changed when this stops.
    if (form.HasOption && !form.specs.matrix.flat().length) return showNone('请先设置多规格商品及价格')
    Object.assign(form, asPackage(form, chosen))
    if (!form.HasOption && !form.CostPrice) showNone('请先设置商品价格')
  }

  function turnVouchers(on: boolean) {
    form.IsZengLQ = on
    // The amount's row is hidden while `IsZengLQ` is off, so an amount left here would stay in the
    // form unseen.
    if (!on) form.GiveMiaoSha = 0
  }

  // Ignores the wanted state: the field ends up false whichever way the switch is turned.
  function turnBestSeller() {
    form.IsRecommend = false
    showNone('暂时不开放')
  }

  // The cost limit named in the hint of a 加盟 goods: a price of 200 gives 50, which is 2.5折.
  const quarter = amountText(times(numberOf(form.ProductPrice), 0.25))
  // The array's order is the order of the rows, and a row that doesn't apply stays in it as false.
  // A `turn` passed to `toggle` replaces the plain setter, because `rowsFor` spreads the extras
  // last.
  return [
    (IsAdmin || !imported) &&
      toggle('赠初级店长：', 'IsVip', { hint: '根据实际情况扣除38元/人', turn: turnVip }),
    seesZones &&
      toggle('加盟商品：', 'IsJoin', {
        hint: form.IsJoin ? `成本不能超过${quarter}元` : '加盟商品不得超过2.5折',
        turn: forMembers(turnScheme('IsJoin')),
      }),
    form.IsJoin &&
      listPicker('开通套餐：', {
        list: lists.packages,
        nameOf: ({ LevelName }) => LevelName,
        chosen: ownPackage,
        take: forMembers(takePackage),
        placeholder: '请选择开通等级',
      }),
    seesZones &&
      toggle('加盟采购：', 'IsJoinFl', {
        hint: '商品成本不得超过2折',
        turn: turnZone('IsJoinFl', 'purchasing'),
      }),
    form.IsJoinFl &&
      input('赠消费金：', 'GiveFrozen', {
        number: 'amount',
        max: 10,
        placeholder: '赠送消费金数量',
      }),
    form.IsJoinFl && zonePicker('采购分类', 'FLLevel', 'purchasing'),
    seesZones &&
      toggle('精品专区：', 'IsJinPin', { hint: '精品专区按5折结算', turn: turnZone('IsJinPin', 'boutique') }),
    form.IsJinPin && zonePicker('精品分类', 'JPLevel', 'boutique'),
    !imported && toggle('赠送礼券：', 'IsZengLQ', { hint: '是否赠送积分礼券', turn: turnVouchers }),
    form.IsZengLQ &&
      input('赠送数量：', 'GiveMiaoSha', {
        number: 'amount',
        max: 10,
        placeholder: `${vouchersPerYuan}积分=1元钱,不能超过金额的30%`,
      }),
    IsAdmin &&
      toggle('九星创业：', 'IsNineStatrs', { hint: '最低支出99元佣金', turn: turnScheme('IsNineStatrs') }),
    IsAdmin && toggle('商城爆款：', 'IsRecommend', { turn: turnBestSeller }),
  ]
}
