// The /backstage actions that belong to no topic: notices and switches.
import { sendNotice } from './notices'
import { timeNow } from '../core/db'
import { refuse, type Topic } from '../core/topic'

/** Sample notices, with the page that a tap opens. */
const samples: Record<string, [title: string, content: string, page: string, price?: number]> = {
  订单: ['您有新的订单', '买家已付款，请尽快发货', '/pagesOrder/sindex/index?state=2'],
  收款: ['收款到账', '店铺收款 12.50 元', '/pagesOrder/sindex/index?state=0', 12.5],
  绿色积分: ['绿色积分到账', '您获得 88 绿色积分', '/pagesMember/balance/lsjf', 88],
  新顾客: ['您有新顾客', '有人加入了您的团队', '/pagesMember/mine/myteam'],
}

/**
 * The id that cases offers comes back to run as text from a form, so the samples are keyed by
 * strings.
 */
export const backstage: Topic = {
  backstage: [
    {
      group: '平台',
      title: '发送通知',
      // The page and the price stay out of the description; run looks them up again by id.
      cases: () =>
        Object.entries(samples).map(([id, [title, content]]) => ({ id, about: `${title}：${content}` })),
      // The tuple is spread into title, content, page and, where present, price. An id without a
      // sample reaches refuse while the arguments are still being built, before sendNotice starts.
      run: (db, id) => sendNotice(db, ...(samples[id] ?? refuse('没有这条通知'))),
    },
    {
      group: '开关',
      title: '进入下一天',
      cases: (db) => [{ id: 1, about: `现在 ${timeNow(db).replace('T', ' ')}` }],
      // Counts up with each press and, unlike the switches below, has no second press that takes
      // it back.
      run: (db) => void db.daysAhead++,
    },
    {
      group: '开关',
      title: '发布新版本',
      // The text tells the present state and what the next press does, so it is built from the
      // flag each time.
      cases: (db) => [{ id: 1, about: db.newRelease ? '已发布 1.2.0，再点收回' : '应用会提示更新到 1.2.0' }],
      run: (db) => void (db.newRelease = !db.newRelease),
    },
    {
      group: '开关',
      title: '开屏广告',
      cases: (db) => [{ id: 1, about: db.splash ? '首页打开后显示广告，再点关闭' : '首页打开后不显示广告' }],
      run: (db) => void (db.splash = !db.splash),
    },
    {
      group: '开关',
      title: '小程序支付',
      cases: (db) => [
        { id: 1, about: db.miniPay ? '微信和支付宝在小程序里支付，再点改回' : '微信和支付宝在应用里支付' },
      ],
      run: (db) => void (db.miniPay = !db.miniPay),
    },
  ],
}
