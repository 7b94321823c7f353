// Printing a code as stickers on the label printer.
import { drawPoster } from '@/components/device/poster'
import { openDialog } from '@/framework/ask'
import { noMultipleClicks, onClose } from '@/framework/page'
import { showLoading, showNone } from '@/framework/toast'
import { findPrinter, printSticker } from '@/phone/printer'

const notReady = { lost: '打印机连接断开', missing: '没有搜到打印机' }

const copiesDialog = () => import('./PrintCopies.vue')

/** The printer stretches a picture to 64 × 102, so the code is centred on a sheet of that shape and stays square. */
const drawLabel = (picture: Blob | string) =>
  drawPoster(64, 102, [{ picture, x: 0, y: 19, width: 64, height: 64 }], { fineness: 10 })

/** The number of copies is kept while the page lives; leaving the page ends a running job. */
export function useLabelPrinter() {
  let copies = 1
  let isClosed = false
  onClose(() => (isClosed = true))

  return noMultipleClicks(async (code: Promise<Blob | string | undefined>) => {
    const close = showLoading('连接打印机')
    const [printer, label] = await Promise.all([
      findPrinter(),
      code.then((picture) => (picture ? drawLabel(picture) : undefined)),
    ]).finally(close)
    if (printer !== 'ready') return showNone(notReady[printer], 2000)
    if (!label) return showNone('二维码没有加载出来')
    const wanted = await openDialog(copiesDialog, { start: copies })
    if (!wanted) return
    copies = wanted
    for (let copy = 1; copy <= wanted; copy++) {
      if (isClosed) return
      if (!(await printSticker(label))) return showNone(`第${copy}张打印失败，请检查打印机`)
    }
    showNone('打印成功')
  })
}
