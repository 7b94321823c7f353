import { byId, type Db } from '../core/db'
import type { Goods } from './goodsRecords'
import { longShelfGoodsById } from './longShelf'

/** A stored goods, or one of the generated long shelf. */
export const findGoods = (db: Db, Id: number): Goods | undefined =>
  byId(db.goods, Id) ?? longShelfGoodsById(Id)
