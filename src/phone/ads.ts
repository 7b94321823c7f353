// The advertisements that a browser shows in place of the advertisement service's.
import type { Component } from 'vue'
import Film from '~icons/ri/movie-2-fill'
import Leaf from '~icons/ri/leaf-fill'
import Meal from '~icons/ri/restaurant-2-fill'
import Run from '~icons/ri/run-fill'

export interface Ad {
  brand: string
  text: string
  icon: Component
  colours: string
}

export const ads: Ad[] = [
  { brand: '柚子季', text: '产地直发，鲜甜到家', icon: Leaf, colours: '#ffb03a, #ff6a3d' },
  { brand: '湖滨小馆', text: '双人套餐，98 元起', icon: Meal, colours: '#ff7a85, #e0355f' },
  { brand: '轻跑俱乐部', text: '周末一起，沿湖十公里', icon: Run, colours: '#43c6ac, #1f7a8c' },
  { brand: '星光影城', text: '每周二，观影半价', icon: Film, colours: '#8f7bff, #4b3fc4' },
]

/** The ads take turns, starting at a random one. */
let turn = Math.floor(Math.random() * ads.length)
export const nextAd = (): Ad => ads[turn++ % ads.length]!
