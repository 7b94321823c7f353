// The entries of the subsidy tab that links and other pages open.

/** `butie` */
export const StartUpEntry = {
  clockIn: 1,
  openShop: 2,
  parcels: 3,
  scheme: 4,
  stores: 5,
  topUps: 6,
  cinema: 7,
  taxi: 8,
  meituan: 9,
  eleme: 10,
  pinduoduo: 11,
  taobao: 12,
  jingdong: 13,
  meals: 14,
  travel: 15,
} as const
export type StartUpEntry = (typeof StartUpEntry)[keyof typeof StartUpEntry]

/** `dian` */
export const ShopEntry = { hotGoods: 1, activities: 2, customers: 3, selection: 4, myShop: 5 } as const
export type ShopEntry = (typeof ShopEntry)[keyof typeof ShopEntry]

/** `tuan`; `copyCode` is in no grid. */
export const InviteEntry = { friends: 1, moments: 2, link: 3, posters: 4, invited: 5, copyCode: 6 } as const
export type InviteEntry = (typeof InviteEntry)[keyof typeof InviteEntry]
