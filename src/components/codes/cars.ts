// The user's car codes, and binding a printed code to one of them.
import type { CarCode } from '@/api/codes'
import { useSendOnce } from '@/components/base/sendOnce'
import { allowed } from '@/components/device/permission'
import { getQuery, openPage } from '@/framework/navigation'
import { longToast, showNone } from '@/framework/toast'
import { openScanner } from '@/phone/scanner'
import { isLost, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { isSerial } from './scannedCode'

export const loadCars = () =>
  postUrl('MoveCar/GetCarCodeList', { UserId: session.user.Id, DailiId: 0, PageIndex: '1', Content: '' })

/** The cars among the user's that `fits` accepts, as records of `useSendOnce`. */
export async function readCars(fits: (car: CarCode) => boolean) {
  const reply = await loadCars()
  return reply?.Result ? (reply.listCar ?? []).filter(fits).map((car) => car.Id) : undefined
}

interface Binding {
  Scannum?: string
  /** Without it the sticker makes a new, empty record. */
  Id?: number
}

/** A sticker shows its car only once that has a plate. */
async function readBinding({ Scannum = '', Id }: Binding) {
  if (!Id) return readCars(({ carNum }) => !carNum)
  const reply = await postUrl('MoveCar/GetScaNumInfo', { Id: 0, Cid: 0, scannum: Scannum })
  return isLost(reply) ? undefined : reply?.Result ? [Id] : []
}

async function scanSticker() {
  if (!(await allowed('scanner', '扫描实物码，请先打开摄像头权限。'))) return
  const scanned = (await openScanner('qr'))?.trim()
  if (!scanned) return
  const Scannum = isSerial(scanned) ? scanned : getQuery(scanned).scannum
  return Scannum ? { Scannum } : showNone('这不是柚栈的实物码')
}

/** The returned function binds a sticker to the car `Id`, or as a new car. Without its number it is scanned. */
export function useStickerBinding() {
  const once = useSendOnce({
    verb: '绑定',
    loading: '正在绑定',
    duration: longToast,
    name: ({ Scannum }: Binding) => `实物码${Scannum}`,
    outcomes: ['已经完成', '没有绑定'],
    records: readBinding,
  })

  return async (Id?: number, Scannum?: string) => {
    const sticker = Scannum ? { Scannum } : await scanSticker()
    if (!sticker) return
    const binding = { ...sticker, UserId: session.user.Id, Id }
    if (!(await once.send(binding, () => postUrl('MoveCar/BindScannum', binding)))) return
    showNone('绑定成功')
    openPage('pagesMovecode/codelist/codelist', {}, 'replace')
  }
}
