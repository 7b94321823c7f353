// What a share of the local-life tab says and opens: the home tab, at the category with the same place.
import type { SharedPage } from '@/flows/share'
import type { UserInfo } from '@/utils/records'
import { categories } from './categories'

type Sharer = Pick<UserInfo, 'Id' | 'IsShop' | 'NickName' | 'RealName'>

export function shareCard(place: number, user: Sharer): SharedPage {
  const home: SharedPage = { route: 'pages/index/index', query: { idx: place }, title: '' }
  if (place === 0) {
    const title = user.NickName || `${user.RealName}邀请您加入店长,加入店长成长计划创业！`
    return user.IsShop
      ? { route: 'pagesMember/joinshop/index', query: { sid: user.Id }, title }
      : { ...home, title }
  }
  if (place === 1) return { ...home, title: '寄快递5折，充话费95折，充电费95折等，消费还送补贴！' }
  return { ...home, title: `我的超市有上千款${categories[place]?.TypeName}商品，欢迎来选购` }
}
