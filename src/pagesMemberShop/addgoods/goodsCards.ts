// The editor's six cards, row by row.
import { DispatchKind, GoodsKind } from '@/api/goods'
import { openPage } from '@/framework/navigation'
import { stockMeaning } from '@/rules/typedAmount'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { entryWith, type EditorLists } from './choices'
import type { EditorDialogs } from './editorDialogs'
import type { GoodsForm } from './goodsForm'
import { attributeText, losesFreeShipping, numberOf } from './goodsRules'
import { link, listPicker, picker, rowsFor, type FormRow } from './rowKinds'
import { schemeRows } from './schemeRows'

/**
 * The first name is what the picker shows while the form holds no unit.
 */
const units = ['个', '克', '公斤', '件', '双', '箱', '台', '袋', '包', '套']
export const deliveryDays = ['24小时', '48小时', '72小时', '5天', '10天']
// In these three lists, an entry's index is its code.
const goodsKinds = ['普通商品', '进口商品', '直邮商品', '直供商品', 'raru', '认养禽畜', '澄露之水']
const stockRules = ['拍下减库存', '付款减库存', '永久减库存']
const freightKinds = ['运费模板', '统一运费']

/** The most percent of a price that consumption funds may pay. */
const mostFundsShare = 15
/**
 * Counted with `length`, that is in UTF-16 units: a Chinese character usually takes one, most
 * emoji two or more.
 */
const shortTextLength = 8

interface Editor {
  form: GoodsForm
  lists: EditorLists
  dialogs: EditorDialogs
  /** The goods comes from the wholesale marketplace. */
  imported: boolean
}

/**
 * A card builds its rows from the form's present values. `false` stands for a row that doesn't
 * apply, so a condition can be written in place as `condition && row`; `goodsCards` drops these
 * entries at the end.
 */
type Card = (editor: Editor) => (FormRow | false)[]

/**
 * Stores the name itself: index 2 of `units` puts 公斤 into the form. A blank field shows the first
 * name, but the form gets a value only when the merchant picks one.
 */
const namePicker = (form: GoodsForm, label: string, field: 'Unit' | 'DeliveryDay', names: string[]) =>
  picker(label, names, String(form[field] || names[0]), (index) => (form[field] = names[index]))

/**
 * Stores the index, unlike `namePicker`: picking 认养禽畜 puts 5 into `Type`. `Number` is there
 * because a loaded code may be text. The order of the names therefore must not change, and new
 * ones belong at the end.
 */
const codePicker = (form: GoodsForm, label: string, field: 'Type' | 'TotalCnf', names: string[]) =>
  picker(label, names, names[Number(form[field])], (index) => Object.assign(form, { [field]: index }))

/**
 * Runs when there is no shop category to pick from: the toast says what to do, and the shop page
 * where it is done opens.
 */
function addShopCategory() {
  showNone('请先点击左上角+号，添加店铺分类')
  openPage('pagesMember/netshop/netshop')
}

const basics: Card = ({ form, lists }) => {
  const { input } = rowsFor(form)
  const OfferId = String(form.OfferId)
  return [
    input('*商品名称：', 'Title', { placeholder: '请输入商品名称', clearable: true }),
    !!OfferId &&
      link('OfferId：', OfferId, () => openPage('pagesMemberShop/webview/webview', { id: OfferId })),
    { kind: 'categories' },
    listPicker('店铺分类：', {
      list: lists.shopCategories,
      nameOf: ({ CateName }) => CateName,
      chosen: entryWith(lists.shopCategories, form.ShopCategoryId),
      take: ({ Id }) => (form.ShopCategoryId = Id),
      placeholder: '请选择店铺分类',
      whenEmpty: addShopCategory,
    }),
    input('副标题：', 'SubTitle', {
      placeholder: '请输入副标题,100字以内',
      after: `${String(form.SubTitle).length}/100`,
    }),
    { kind: 'video' },
    { kind: 'mainImages' },
  ]
}

const texts: Card = ({ form }) => {
  const { input } = rowsFor(form)
  // Both short fields share this limit. Its own `take` decides whether the typed text reaches the
  // form; a refused text leaves the field as it was.
  const shortText = (label: string, field: 'ShortTitle' | 'KeyWords', name: string, placeholder: string) =>
    input(label, field, {
      placeholder,
      clearable: true,
      // With 12 characters stored, a cut to 11 is accepted although 11 is over the limit, while 12
      // or 13 are refused. Without the second condition such a text could be shortened only by
      // dropping to 8 at one stroke.
      take(text) {
        // A stored text may be longer; it can still be shortened.
        if (text.length <= shortTextLength || text.length < String(form[field]).length) form[field] = text
        else showNone(`${name}不能超过${shortTextLength}个字`)
      },
    })
  return [
    namePicker(form, '单位：', 'Unit', units),
    shortText('商品短标题：', 'ShortTitle', '短标题', '快递打印名称,8个字以内'),
    shortText('关键词：', 'KeyWords', '关键词', '请输入关键词,8个字以内'),
    input('宝贝描述：', 'Contenttext', {
      placeholder: '请输入商品描述,300个字以内',
      max: 300,
      clearable: true,
    }),
    { kind: 'detailImages' },
  ]
}

/**
 * `HasOption` adds the hint and the specs rows, and a livestock `Type` adds the row for the
 * adoption days. What a hidden row edits stays in the form.
 */
const priceAndStock: Card = ({ form, lists, dialogs, imported }) => {
  const { input, toggle } = rowsFor(form)
  // `as const` keeps 'count' a literal type; a plain object would widen it to `string`.
  const count = { number: 'count', max: 10 } as const
  // A share over the limit is replaced, not refused: "20" stores 15 and shows the toast, "15" is
  // kept as typed. Lower input stays text, so an unfinished "1." isn't rewritten while the
  // merchant types.
  function takeFundsShare(text: string) {
    const tooHigh = numberOf(text) > mostFundsShare
    form.FrozenFree = tooHigh ? mostFundsShare : text
    if (tooHigh) showNone(`消费金抵扣不得超过${mostFundsShare}`)
  }
  return [
    link('商品参数：', dialogs.params().length ? '已选择' : '', dialogs.editParams),
    codePicker(form, '商品类型：', 'Type', goodsKinds),
    link('商品属性：', attributeText(form), dialogs.editAttributes),
    ...schemeRows(form, lists, imported),
    link('*商品价格：', numberOf(form.ProductPrice) ? '已设置' : '', dialogs.editPrices, '请设置'),
    input('出售数量：', 'Sales', { ...count, placeholder: '虚拟销量' }),
    form.Type === GoodsKind.livestock &&
      input('*认养周期：', 'RenDay', { ...count, placeholder: '请输入多少天' }),
    input('库存数量：', 'Total', {
      number: 'stock',
      max: 10,
      placeholder: '商品库存',
      after: stockMeaning(form.Total),
    }),
    form.HasOption && { kind: 'hint', text: '请到多规格设置库存' },
    toggle('多 规 格：', 'HasOption'),
    form.HasOption && { kind: 'specs' },
    input('消费金抵扣：', 'FrozenFree', {
      number: 'amount',
      max: 3,
      placeholder: '0',
      after: '%',
      take: takeFundsShare,
    }),
    toggle('库存显示：', 'ShowTotal'),
    codePicker(form, '扣减方式：', 'TotalCnf', stockRules),
  ]
}

/**
 * A limit of 0, "0" or an empty text counts as no limit, so one nonzero value among the three is
 * enough for 限制. The distribution switch is disabled: it shows the loaded value, which is on for a
 * new goods.
 */
const buyers: Card = ({ form, dialogs }) => [
  link('购买权限：', form.BuyLevels.map(({ levelName }) => levelName).join(','), dialogs.editLevels, ''),
  link(
    '商品限购：',
    [form.MinBuy, form.MaxBuy, form.UserMaxBuy].some(numberOf) ? '限制' : '不限制',
    dialogs.editLimits,
  ),
  rowsFor(form).toggle('参与分销：', 'NocomMission', { hint: '提示：官方默认开启分销', disabled: true }),
]

const freeShipping: Card = ({ form, lists }) => {
  const { input } = rowsFor(form)
  // The advice to change to a template is added only if the list holds one; otherwise the note
  // would send the merchant to an empty picker.
  const wayOut = lists.templates.entries.length ? '，请改用运费模板' : ''
  const threshold = { before: '单品满', placeholder: '0不包邮', max: 8 }
  // The note warns but doesn't stop a save: a uniform freight of 15.5 with free shipping from 3
  // pieces shows it, and `saveChecks` still lets the goods through.
  return [
    input('满件包邮：', 'Ednum', { ...threshold, number: 'count', after: '件包邮' }),
    input('满额包邮：', 'Edmoney', { ...threshold, number: 'amount', after: '元包邮' }),
    losesFreeShipping(form) && { kind: 'note', text: `统一运费不支持满件/满额包邮${wayOut}` },
    link('不参与包邮地区：', '', () => showNone('暂不支持设置')),
  ]
}

const deliveryAndSale: Card = ({ form, lists, dialogs, imported }) => {
  const { input, toggle } = rowsFor(form)
  const byTemplate = form.DispatchType === DispatchKind.template
  // `IsSendFree` is tested first because it overrides both kinds of freight. Otherwise only a
  // uniform freight has a hint; with a template this is `false`, and the row is left out.
  const freightHint = form.IsSendFree
    ? '商品属性已选“包邮”，顾客不付运费'
    : !byTemplate && '总重2公斤起，每满1公斤收一次运费'
  // Gives `false` while no sale window is wanted. The name serves both as the row's label and as
  // the title of the picker.
  const time = (name: string, field: 'StatustimeStart' | 'StatustimeEnd') =>
    form.IsstatusTime && link(`${name}：`, form[field], () => dialogs.editTime(field, name))

  // A uniform freight is taken at once. A template is taken only after the list is ready and has
  // an entry; in the other cases `DispatchType` keeps its value, so the picker can't end up on a
  // kind with nothing to choose.
  async function takeFreightKind(kind: number) {
    if (kind === DispatchKind.fixed) form.DispatchType = kind
    else if (!(await lists.templates.ready())) return
    else if (lists.templates.entries.length) form.DispatchType = DispatchKind.template
    else showNone('还没有运费模板，请使用统一运费')
  }
  // Without a price, `Status` becomes false whatever was asked, so this switch can't put an
  // unpriced goods on sale. A price of 0 or an empty input counts as none.
  function turnSale(on: boolean) {
    const isPriced = !!numberOf(form.ProductPrice)
    form.Status = on && isPriced
    if (!isPriced) showNone('请设置商品价格')
  }
  // Switching off clears both times, so no forgotten window is saved. Switching on sets none;
  // `saveChecks` then refuses the goods until both are picked.
  function turnWindow(on: boolean) {
    form.IsstatusTime = on
    if (!on) form.StatustimeStart = form.StatustimeEnd = null
  }
  // Leaving a row out doesn't clear its field: `DispatchPrice` survives a change to a template,
  // and `Cash` of an imported goods is still written by `writeGoods`.
  return [
    !imported && toggle('货到付款：', 'Cash'),
    toggle('发　票：', 'Invoice'),
    picker('运费设置：', freightKinds, freightKinds[form.DispatchType], takeFreightKind),
    byTemplate &&
      listPicker('运费模板：', {
        list: lists.templates,
        nameOf: ({ DispatchName }) => DispatchName,
        chosen: entryWith(lists.templates, form.DispatchId),
        take: ({ Id }) => (form.DispatchId = Id),
      }),
    !byTemplate &&
      input('统一运费：', 'DispatchPrice', {
        number: 'amount',
        max: 5,
        placeholder: '请输入运费价格',
        after: numberOf(form.DispatchPrice) ? '元' : '包邮',
      }),
    !!freightHint && { kind: 'hint', text: freightHint },
    link('所在地区：', String(form.OriginPlace), dialogs.editPlace),
    namePicker(form, '发货时间：', 'DeliveryDay', deliveryDays),
    toggle('正品保证：', 'Quality'),
    toggle('是否支持退换货：', 'CannotRefund'),
    toggle('7天无理由退货：', 'IsSeven'),
    toggle('假一罚十：', 'PunishMent'),
    toggle('商品上架：', 'Status', { turn: turnSale }),
    toggle('是否选择上架时间：', 'IsstatusTime', { turn: turnWindow }),
    time('开始时间', 'StatustimeStart'),
    time('结束时间', 'StatustimeEnd'),
    toggle('显示佣金：', 'HideCommission'),
    session.user.IsAdmin &&
      input('商品排序：', 'DisplayOrder', { number: 'count', max: 5, placeholder: '0' }),
  ]
}

/**
 * Texts such as the subtitle's "12/100" are worked out while the rows are built, so the cards must
 * be built again after the form changes. The order of the list is the order of the cards.
 */
export const goodsCards = (editor: Editor): FormRow[][] =>
  [basics, texts, priceAndStock, buyers, freeShipping, deliveryAndSale].map((card) =>
    card(editor).filter((row) => !!row),
  )
