// Tracks a parcel in the external tracking plugin, or on the app's own page where that is missing.
import type { OrderHead } from '@/api/orders'
import { writeQuery } from '@/framework/address'
import { openPage } from '@/framework/navigation'
import { openProgramPage } from '@/phone/weixin'

/** The plugin's company codes, by the platform's carrier codes. */
const companies: Partial<Record<string, string>> = {
  STO: 'shentong',
  SF: 'shunfeng',
  EMS: 'ems',
  YZPY: 'youzhengguonei',
  HTKY: 'huitongkuaidi',
  ZTO: 'zhongtong',
  YTO: 'yuantong',
  GTO: 'guotongkuaidi',
  YD: 'yunda',
  HHTT: 'tiantian',
  UC: 'youshuwuliu',
  JD: 'jd',
}

type Shipped = Pick<OrderHead, 'OrderSn' | 'ExpressSn' | 'ShopName'> & { Express: string; RealName: string }

export async function clickexp({ OrderSn, Express, ExpressSn, ShopName, RealName }: Shipped) {
  const com = companies[Express] ?? ''
  const query = writeQuery({ num: ExpressSn, appName: ShopName, return: 0, rss: 0, com, name: RealName })
  const answer = await openProgramPage(`plugin://kdPlugin/index${query}`)
  if (answer === 'missing') openPage('pagesMember/wuliuchaxun/wuliuchaxun', { sn: OrderSn })
}
