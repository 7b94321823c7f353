// The services beside the API: object store, card recognition, text moderation, closing an account.
import { answerWeChat } from '../articles/weChatPages'
import type { Db } from '../core/db'
import { keepCover } from '../goods/liveGoods'
import { offerPage } from '../home/partners'
import { userOfToken } from '../account/tokens'
import { banks, branches } from './banks'
import { keepUpload } from './uploads'

const idFront = {
  姓名: '林小柚',
  性别: '女',
  民族: '汉',
  出生: '19900307',
  住址: '江苏省无锡市滨湖区湖滨路1号',
  公民身份号码: '320211199003074525',
}
const idBack = { 签发机关: '无锡市公安局滨湖分局', 签发日期: '20160501', 失效日期: '20360501' }
const licence = {
  单位名称: '无锡林记食品有限公司',
  社会信用代码: '91320211MA1YZ00018',
  法人: '林小柚',
  地址: '江苏省无锡市滨湖区湖滨路1号',
  成立日期: '2020年05月01日',
  有效期: '无',
}

const words = (card: Record<string, string>) => ({
  words_result_num: Object.keys(card).length,
  words_result: Object.fromEntries(Object.entries(card).map(([name, word]) => [name, { words: word }])),
})

/** No real recognition: the form or the file's name decides which side of the card it is. */
function showsBack(form: FormData): boolean {
  const image = form.get('image')
  const name = image instanceof File ? image.name : ''
  return /back|反面|国徽/.test(name) || form.get('id_card_side') === 'back'
}

const refusedWord = '刷单'

/** Keyed by the end of the URL. */
const services: Record<string, (form: FormData, db: Db, request: Request) => object | Promise<object>> = {
  '/upload': (form, db) => keepUpload(db, form),
  '/live-cover': (form, db, request) => keepCover(db, form, request),
  '/idcard': (form) => words(showsBack(form) ? idBack : idFront),
  '/business_license': () => words(licence),
  '/bankcard': () => ({ result: { bank_card_number: '6222021103012345678', bank_name: '工商银行' } }),
  '/UploadImage': (form, db) => (form.get('image') instanceof Blob ? { Id: String(db.now()) } : {}),
  '/banks': () => banks,
  '/branches': (_form, _db, { url }) => branches(new URL(url).searchParams),
  // Large enough to see the download advance.
  '/youzhan.apk': () => new Response(new Uint8Array(3_500_000)),
  '/offer': (_form, _db, { url }) => offerPage(new URL(url).searchParams.get('name') ?? ''),
  '/weapp/login': () => ({ code: 0, data: { sessionKey: 'local' } }),
  '/text_censor/v2/user_defined': (form) =>
    String(form.get('text')).includes(refusedWord)
      ? { conclusionType: 2, data: [{ msg: `内容不能包含“${refusedWord}”` }] }
      : { conclusionType: 1 },
  // The mobile number stays taken and can't be registered again.
  '/close-account': (_form, db, request) => {
    const user = userOfToken(db, request.headers.get('Token') ?? '')
    if (!user) return { Result: false, Info: '请先登录' }
    user.IsBlack = true
    return { Result: true, Info: '' }
  },
}

async function serve(db: Db, request: Request): Promise<Response> {
  const { pathname } = new URL(request.url)
  if (pathname.startsWith('/services/wechat/')) return answerWeChat(db, pathname)
  const name = Object.keys(services).find((end) => pathname.endsWith(end))
  const service = name && services[name]
  if (!service) return Response.json({ Result: false }, { status: 404 })
  const form = await request.formData().catch(() => new FormData())
  const reply = await service(form, db, request)
  return reply instanceof Response ? reply : Response.json(reply)
}

/** These pages stand in for other sites. However they are opened, they don't get the app's origin and its token. */
export async function answerService(db: Db, request: Request): Promise<Response> {
  const response = await serve(db, request)
  response.headers.set('Content-Security-Policy', 'sandbox allow-scripts')
  return response
}
