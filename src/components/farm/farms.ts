// The egg farm and the water farm: one home page, and here what differs.
import { FarmGoodsType } from '@/api/farm'
import type { StatePath } from './farmState'
import type { Greeting } from './farmTexts'

export interface FarmKind {
  /** The water farm has no feed. */
  water: boolean
  title: string
  path: StatePath
  goodsType: number
  scenery: string
  mascot: string
  basketTitle: string
  /** Asked before the clock-in of somebody who is no farm owner. */
  joinText: string
  sayings: Record<Greeting, string>
}

const eggsByDay = '线上领鸡蛋，订购鸡蛋越多，每天领的也越多！\n鸡蛋可以当礼物寄给亲朋好友！'
const waterByDay = '水是生命的源泉，它滋润着大地\n养育着无数生命。'

export const eggFarm: FarmKind = {
  water: false,
  title: '农场首页',
  path: 'UserInfo/GetChiJiInfo',
  goodsType: FarmGoodsType.toBuy,
  scenery: '/static/image_index_bg.png',
  mascot: '/static/icon_jixiaomei.png',
  basketTitle: '鸡蛋篮子（枚）',
  joinText:
    '您暂时还不是农场主，点击确定加入消费999元购买鸡套餐即可成为农场主，每天打卡还有机会中奖一个鸡蛋/一只鸡哦！',
  sayings: {
    夜深了: '请注意休息，农贸市场也休息了\n市场营业时间：06:00-23:00',
    早上好: '邀请新伙伴可以获得10个鸡蛋\n鸡蛋可以寄回家，也可以卖哦',
    上午好: eggsByDay,
    中午好: eggsByDay,
    下午好: '可以一键购买交给系统帮您收蛋\n去交易中心看看鸡蛋行情吧！',
    晚上好: '愿您度过一个温馨的夜晚，明天的蛋已准备好\n别忘了明天来领取！',
  },
}

export const waterFarm: FarmKind = {
  water: true,
  title: '澄露之水首页',
  path: 'UserInfo/GetYozShuiInfo',
  goodsType: FarmGoodsType.water,
  scenery: '/static/image_index_bg.jpg',
  mascot: '/static/farm/drop.svg',
  basketTitle: '水卡积分',
  joinText: '您暂时还不是zazo，点击确定购买加入zazo，每天打卡还有机会获得水一份！',
  sayings: {
    夜深了: '水是重要的，它能够滋润大地，养育万物\n是我们赖以生存的宝贵资源。',
    早上好: '水是大自然的润滑剂，滋润着大地\n为人类带来无尽的生命力。',
    上午好: waterByDay,
    中午好: waterByDay,
    下午好: '水是人类生活的必需品\n我们每天都需要饮用适量的水来维持身体健康。',
    晚上好: '水是生命的源泉，无私地滋润着万物\n让您的身体变得更加生机勃勃。',
  },
}
