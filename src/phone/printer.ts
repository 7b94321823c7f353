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

/** Prints one copy. */
export const printSticker = service(
  'printSticker',
  __LOCAL__
    ? (picture: Blob): Promise<boolean> =>
        askSheet({
          title: '打印标签',
          picture,
          lines: ['72 × 110 毫米，1 张'],
          outcomes: [
            ['打印完成', true],
            ['打印失败', false],
          ],
        })
    : notHere('标签打印', false),
  false,
)
