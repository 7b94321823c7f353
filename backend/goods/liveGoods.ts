// Goods that hosts put into the live rooms of the platform's mini program.
import { LivePriceType } from '@/api/liveGoods'
import { add, timeNow, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { noResult, refuse, type Topic } from '../core/topic'
import { keepUpload, uploadToken } from '../host/uploads'

interface LiveGoods {
  Id: number
  UserId: number
  /** The cover's media id. */
  goodsimg: string
  name: string
  /** A `LivePriceType`. */
  priceType: number
  price: number
  price2: number
  url: string
  CreateTime: string
}

export const liveTables = () => ({
  liveGoods: [] as LiveGoods[],
})

const bucket = 'live'

/** Receives a cover uploaded to the URL from `getTokenurl`. */
export function keepCover(db: Db, form: FormData, { url }: Request): object {
  // The name joins the token's part before the first colon with the current time. `form.set`
  // replaces a `token` or `key` that the client sent, so the stored name is the one returned here;
  // a failed upload passes its answer on unchanged.
  const token = new URL(url).searchParams.get('token') ?? ''
  const media_id = `cover-${token.split(':')[0]}-${db.now()}`
  form.set('token', token)
  form.set('key', media_id)
  const answer = keepUpload(db, form)
  return answer.ok ? { media_id } : answer
}

export const liveGoods: Topic = {
  endpoints: {
    'WeChatWeb/getTokenurl': (db, user) => {
      if (!user.IsZhubo) refuse('您还不是主播')
      // The token travels in a query string, so it is encoded here and decoded by `searchParams`
      // in `keepCover`.
      const token = encodeURIComponent(uploadToken(user, bucket))
      return noResult({ Key: `${db.host}services/live-cover?token=${token}` })
    },

    'WeChatWeb/addgoods': (db, user, request) => {
      const [goodsimg, name, url] = [text(request.goodsimg), text(request.name), text(request.url)]
      const [priceType, price, price2] = [
        number(request.priceType),
        number(request.price),
        number(request.price2),
      ]
      if (!user.IsZhubo) refuse('您还不是主播')
      // An unknown cover has no `UserId` and is refused just like the cover of another user.
      if (db.uploads[`${bucket}/${goodsimg}`]?.UserId !== user.Id) refuse('商品封面已失效')
      if (!name) refuse('请输入商品名称')
      // Spreading counts code points, so an emoji stored as two UTF-16 units counts once.
      if ([...name].length > 14) refuse('商品名称最多14个字')
      // `price2` matters only when the type is not `single`: 10 with 10 is refused, 10 with 12
      // passes.
      if (price <= 0 || (priceType !== LivePriceType.single && price2 <= price)) refuse('请输入正确的价格')
      add(db.liveGoods, {
        UserId: user.Id,
        goodsimg,
        name,
        priceType,
        price,
        price2,
        url,
        CreateTime: timeNow(db),
      })
    },
  },
}
