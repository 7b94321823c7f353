// Printing a code as stickers on the label printer.
import { drawPoster } from '@/components/device/poster'
import { openDialog } from '@/framework/ask'
import { noMultipleClicks, onClose } from '@/framework/page'
import { showLoading, showNone } from '@/framework/toast'
import { findPrinter, printSticker, type Label } from '@/phone/printer'

const notReady = { lost: '打印机连接断开', missing: '没有搜到打印机' }

const copiesDialog = () => import('./PrintCopies.vue')

const label: Label = {
  width: 72,
  height: 110,
  greyThreshold: 192,
  border: { place: [2, 2, 68, 106], line: 0.5 },
  picture: [4, 4, 64, 102],
}

/** The printer stretches the picture to its place, so the code is centred on a sheet of that shape and stays square. */
function drawSticker(picture: Blob | string) {
  const [, , width, height] = label.picture
  const code = { picture, x: 0, y: (height - width) / 2, width, height: width }
  return drawPoster(width, height, [code], { fineness: 10 })
}

/** The number of copies is kept while the page lives; leaving the page ends a running job. */
export function useLabelPrinter() {
  let copies = 1
  let isClosed = false
  onClose(() => (isClosed = true))

  return noMultipleClicks(async (code: Promise<Blob | string | undefined>) => {
    const close = showLoading('连接打印机')
    const [printer, sticker] = await Promise.all([
      findPrinter(),
      code.then((picture) => (picture ? drawSticker(picture) : undefined)),
    ]).finally(close)
    if (printer !== 'ready') return showNone(notReady[printer], 2000)
    if (!sticker) return showNone('二维码没有加载出来')
    const wanted = await openDialog(copiesDialog, { start: copies })
    if (!wanted) return
    copies = wanted
    for (let copy = 1; copy <= wanted; copy++) {
      if (isClosed) return
      if (!(await printSticker(sticker, label))) return showNone(`第${copy}张打印失败，请检查打印机`)
    }
    showNone('打印成功')
  })
}
