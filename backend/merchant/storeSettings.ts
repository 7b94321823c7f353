// A merchant's store settings. They are kept where the store lists and the menu read them.
import { lowestRate, mostStoreCategories, serviceRate, type MerchCategory } from '@/api/onboarding'
import { StoreStatus } from '@/api/stores'
import type { User } from '../account/userRecords'
import { add, byId, round2, type Db } from '../core/db'
import { flag, number, records, text, type Fields } from '../core/fields'
import { refuse, type Topic } from '../core/topic'
import { serviceOf } from '../stores/serviceRecords'
import { storeCategories } from '../stores/storeCategories'

/**
 * One flat list holds two levels: a top category has a `ParentId` of zero, a second-level one
 * names its parent.
 */
const categories: MerchCategory[] = storeCategories.map(({ Id, name, parent }) => ({
  Id,
  CateName: name,
  ParentId: parent,
}))

/** The third level, which only store management shows, by the name of the parent. */
const specialities = Object.entries({
  火锅: '川渝火锅 潮汕牛肉 老北京涮肉',
  小吃快餐: '馄饨 小笼包 炸鸡汉堡 麻辣烫',
  日韩料理: '寿司 韩式烤肉',
  健身房: '私教 团课',
}).flatMap(([parent, names]) => {
  // Parents are matched by name, so renaming one in `storeCategories` cuts its specialities off:
  // they would fall back to parent 0.
  const ParentId = categories.find(({ CateName }) => CateName === parent)?.Id ?? 0
  // The id is built from the parent's: under a parent with id 12 the first two specialities get
  // 1201 and 1202. Ids therefore depend on the order of the names, and saved profiles refer to
  // them, so new names belong at the end.
  return names.split(' ').map((CateName, index) => ({ Id: ParentId * 100 + index + 1, CateName, ParentId }))
})

/**
 * Looks through the upper two levels first; an id found there hides a speciality with the same
 * number.
 */
const categoryOf = (Id: number) => byId(categories, Id) ?? byId(specialities, Id)

/** The settings that nothing else reads. */
const profileIn = (request: Fields) => ({
  Sunday: text(request.Sunday),
  ShopSales: flag(request.ShopSales),
  PerCapita: amount(request.PerCapita),
  RealNname: text(request.RealNname),
  Mobile: text(request.Mobile),
  Desct: text(request.Desct),
  categoryIds: records(request.CateList).map(({ catecoryId }) => number(catecoryId)),
})

const profileTables = () => ({
  /** By the store's id. */
  storeProfiles: {} as Record<number, ReturnType<typeof profileIn>>,
})

/**
 * Adds `storeProfiles` to the type of `Db`; the table itself comes from `tables` in the topic
 * below.
 */
declare module '../core/db' {
  interface Db extends ReturnType<typeof profileTables> {}
}

/**
 * Rounds to two decimals and refuses negatives. Zero passes.
 */
const amount = (value: unknown) => (number(value) < 0 ? refuse('金额不正确') : round2(number(value)))

const storeOf = (db: Db, user: User) => db.stores.find(({ MerchId }) => MerchId === user.Id)

/** The second-level categories under which the store lists show a store. */
function listedUnder(categoryIds: number[], MainCategoryId: number): number[] {
  // At least one category is needed, and `mostStoreCategories` is the upper limit, itself allowed.
  if (!categoryIds.length || categoryIds.length > mostStoreCategories) refuse('请选择分类信息')
  return categoryIds.map((Id) => {
    // A speciality is replaced by its parent, and any other id stands for itself. 馄饨 thus becomes
    // 小吃快餐.
    const category = byId(categories, byId(specialities, Id)?.ParentId ?? Id)
    // A top category is refused since its `ParentId` is zero, and so is a second-level one outside
    // the chosen main category. The result keeps the length and order of the input, so 馄饨 and 小笼包
    // together give the id of 小吃快餐 twice.
    return category?.ParentId && category.ParentId === MainCategoryId ? category.Id : refuse('门店分类不正确')
  })
}

/**
 * Both bounds are inclusive, and the lower one depends on the user. A new store has no `store`
 * yet, so the exception for an older rate can't apply to it.
 */
function rateIn(request: Fields, user: User, store?: { InCome: number }): number {
  const rate = number(request.InCome)
  // A member of the 柚商 scheme keeps an older rate.
  if (user.IsJoin && rate === store?.InCome) return rate
  return rate >= lowestRate(user) && rate <= serviceRate.highest ? rate : refuse('服务费率不正确')
}

export const storeSettings: Topic = {
  tables: profileTables,
  endpoints: {
    'ShopInfo/GetEntityAllCategoryInfo': () => ({
      OneMerchCategoryInfo: categories.filter(({ ParentId }) => !ParentId),
      TwoMerchCategoryInfo: categories.filter(({ ParentId }) => ParentId),
      ThreeMerchCategoryInfo: specialities,
    }),

    'StoreInfo/GetStoreInfo': (db, user) => {
      const store = storeOf(db, user) ?? refuse('还没有门店，请先填写门店信息')
      // A store that was never saved here has no profile. It then shows empty texts, `ShopSales`
      // switched on and the one category from its own row. `categoryIds` is taken out because the
      // answer carries the categories in another form.
      const { categoryIds, ...profile } = db.storeProfiles[store.Id] ?? {
        ...profileIn({ ShopSales: true }),
        categoryIds: [store.CategoryId],
      }
      // Ids that match no category any more are dropped instead of failing the whole request.
      const chosen = categoryIds.flatMap((Id) => categoryOf(Id) ?? [])
      const { Id, StoreName, StoreLogo, DesctImg, MainCategoryId, IsJoin, InCome, Tel } = store
      const { Address, StoreProvince, StoreCity, StoreArea, Lat, Lng } = store
      // The three underscored names are split off just to keep them out of the answer, as
      // `service` is spread into it whole.
      const { BoxPrice: _box, BrandId: _brand, MerchId: _merchant, ...service } = serviceOf(db, user.Id)
      return {
        StoreInfo: {
          Id,
          StoreName,
          StoreLogo,
          DesctImg,
          MainCategoryId,
          CategoryId: chosen.map(({ Id }) => Id).join(','),
          CateList: JSON.stringify(
            chosen.map(({ Id, CateName }) => ({ catecoryId: Id, catecoryName: CateName })),
          ),
          Address,
          StoreProvince,
          StoreCity,
          StoreArea,
          Lat,
          Lng,
          Tel,
          IsJoin,
          InCome,
          ...service,
          ...profile,
        },
      }
    },

    'StoreInfo/UpdateMerchStoreInfo': (db, user, request) => {
      if (!user.IsBusiness) refuse('请先申请成为商家')
      const own = byId(db.stores, number(request.Id))
      // A zero id means a new store. With any other id the store has to exist and be the user's;
      // an unknown id fails the same comparison, because `own` is then undefined.
      if (number(request.Id) && own?.MerchId !== user.Id) refuse('只能修改自己的门店')
      const profile = profileIn(request)
      const MainCategoryId = number(request.MainCategoryId)
      // The first category becomes the store's main listing and the rest go to `otherCategoryIds`.
      // These are second-level ids, while the profile keeps what was actually chosen, so
      // `GetStoreInfo` can show the specialities again.
      const [CategoryId = 0, ...otherCategoryIds] = listedUnder(profile.categoryIds, MainCategoryId)
      // Only a user with `IsJoin` can change the store's own `IsJoin`. For others it stays as it
      // was, or false on a new store, whatever the request says.
      const fields = {
        StoreName: text(request.StoreName) || refuse('请输入门店名称'),
        StoreLogo: text(request.StoreLogo),
        DesctImg: text(request.DesctImg) || '[]',
        Address: text(request.Address) || refuse('请选择门店地址'),
        StoreProvince: text(request.StoreProvince),
        StoreCity: text(request.StoreCity),
        StoreArea: text(request.StoreArea),
        Lat: number(request.Lat),
        Lng: number(request.Lng),
        Tel: text(request.Tel),
        IsJoin: user.IsJoin ? flag(request.IsJoin) : !!own?.IsJoin,
        InCome: rateIn(request, user, own),
        MainCategoryId,
        CategoryId,
        otherCategoryIds,
      }
      // An edit changes the row in place, so its status, Wi-Fi fields and `PoisId` survive. A new
      // store is open at once.
      const store = own
        ? Object.assign(own, fields)
        : add(db.stores, {
            ...fields,
            MerchId: user.Id,
            Status: StoreStatus.open,
            WifiId: 0,
            Ssid: '',
            PoisId: `merchant${user.Id}`,
            DailiId: 0,
          })
      db.storeProfiles[store.Id] = profile
      // Starts from the current service settings, so that those the form doesn't send, such as
      // `BoxPrice` and `BrandId`, are kept.
      const service = {
        ...serviceOf(db, user.Id),
        TangFood: flag(request.TangFood),
        SelfTaking: flag(request.SelfTaking),
        IsOutFood: flag(request.IsOutFood),
        Delivery: amount(request.Delivery),
        DeliveryFree: flag(request.DeliveryFree),
        DeliveryCost: amount(request.DeliveryCost),
        SaleStartTime: text(request.SaleStartTime),
        SaleCloseTime: text(request.SaleCloseTime),
      }
      // Replaces the merchant's row instead of adding a second one, or adds the first.
      db.storeServices = [...db.storeServices.filter(({ MerchId }) => MerchId !== user.Id), service]
    },
  },
}
