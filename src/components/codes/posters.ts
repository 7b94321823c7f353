// The three poster pages as rows, and the drawing that they share.
import type { Step } from '@/components/device/poster'

export type PosterAction = 'poster' | 'code' | 'print'

interface PosterKind {
  lines: (record: { carNum?: string; petName?: string; MerchName?: string }) => string[]
  /** Font sizes of the first two lines. */
  sizes: [number, number]
  /** The colour of the first line; the band's by default. */
  headColour?: string
  logo?: string
  menu: [text: string, action: PosterAction][]
  /** Ends the message after the bare code was saved. */
  advice: string
}

const lastLine = '无需链接，扫码就能连！'

const car: PosterKind = {
  lines: ({ carNum, petName }) => [
    '临时停靠 请多关照',
    '微信扫码 联系我挪车',
    carNum || petName || '',
    lastLine,
  ],
  sizes: [80, 50],
  logo: '/static/logo.png',
  menu: [
    ['挪车码海报 - 宣传', 'poster'],
    ['挪车二维码 - 保存', 'code'],
    ['挪车二维码 - 打印', 'print'],
  ],
  advice: '快去制作海报吧',
}

const pet: PosterKind = { ...car, menu: car.menu.filter(([, action]) => action !== 'code') }

const wifi: PosterKind = {
  lines: ({ MerchName }) => [
    '微信扫码连WIFI',
    '一键快速连接，无需密码，安全防蹭网',
    MerchName ?? '',
    lastLine,
  ],
  sizes: [60, 30],
  headColour: '#000',
  menu: [
    ['WIFI海报 - 宣传', 'poster'],
    ['WIFI码 - 保存', 'code'],
    ['小程序码 - 打印', 'print'],
  ],
  advice: '快去制作您的海报吧！',
}

export const posterKinds = {
  'pagesMovecode/savePoster/savePoster': car,
  'pagesPetcode/savePoster/savePoster': pet,
  'pagesWifi/index/manager': wifi,
}
export type PosterRoute = keyof typeof posterKinds

export const codePosterSize = [750, 1000] as const

/** How far a line's baseline lies below its middle, in font sizes. */
const baseline = 0.36

export function posterSteps(kind: PosterKind, lines: string[], band: string, picture: Blob | string): Step[] {
  const line = (index: number, middle: number, size: number, color: string): Step => ({
    text: lines[index] ?? '',
    x: 375,
    y: middle + baseline * size,
    size,
    color,
    centred: true,
  })
  return [
    line(0, 100, kind.sizes[0], kind.headColour ?? band),
    line(1, 180, kind.sizes[1], '#666'),
    { picture, x: 175, y: 255, width: 400, height: 400 },
    { fill: band, x: 0, y: 750, width: 750, height: 250 },
    line(2, 850, 55, '#fff'),
    line(3, 920, 35, '#fff'),
  ]
}
