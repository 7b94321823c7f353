// The share card of the local-life tab. It opens the home tab at the same category index.
import type { SharedPage } from '@/components/links/share'
import type { UserInfo } from '@/api/account'
import { publicName } from '@/rules/member'
import { categories } from '@/rules/storeCategories'

type Sharer = Pick<UserInfo, 'Id' | 'IsShop' | 'Mobile' | 'NickName' | 'RealName'>

export function homeShare(index: number, user: Sharer): SharedPage {
  const home: SharedPage = { route: 'pages/index/index', query: { idx: index }, title: '' }
  if (index === 0) {
    const title = user.NickName || `${user.RealName || publicName(user)}邀请您加入店长,加入店长成长计划创业！`
    return user.IsShop
      ? { route: 'pagesMember/joinshop/index', query: { sid: user.Id }, title }
      : { ...home, title }
  }
  if (index === 1) return { ...home, title: '寄快递5折，充话费95折，充电费95折等，消费还送补贴！' }
  return { ...home, title: `我的超市有上千款${categories[index]?.TypeName}商品，欢迎来选购` }
}
