// The label printer.
import { notHere, askSheet, service } from './standIn'

export const findPrinter = service(
  'findPrinter',
  __LOCAL__
    ? (): Promise<'ready' | 'lost' | 'missing'> =>
        askSheet({
          title: '标签打印机',
          lines: ['正在查找附近的打印机'],
          outcomes: [
            ['已连接', 'ready'],
            ['连接断开', 'lost'],
            ['没有打印机', 'missing'],
          ],
        })
    : notHere('标签打印', 'missing'),
  'missing',
)

/** A place on the label, in millimetres: its corner, then its size. */
type Place = [x: number, y: number, width: number, height: number]

export interface Label {
  width: number
  height: number
  /** From 0 to 255: what is darker becomes a printed dot. */
  greyThreshold: number
  border: { place: Place; line: number }
  picture: Place
}

/** Prints one copy. */
export const printSticker = service(
  'printSticker',
  __LOCAL__
    ? (picture: Blob, { width, height, border, greyThreshold }: Label): Promise<boolean> =>
        askSheet({
          title: '打印标签',
          picture,
          lines: [`${width} × ${height} 毫米，1 张`, `边框 ${border.line} 毫米，灰度阈值 ${greyThreshold}`],
          outcomes: [
            ['打印完成', true],
            ['打印失败', false],
          ],
        })
    : notHere('标签打印', false),
  false,
)
