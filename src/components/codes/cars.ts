// The user's car codes, and binding a printed code to one of them.
import type { CarCode } from '@/api/codes'
import { useSendOnce } from '@/components/base/sendOnce'
import { allowed } from '@/components/device/permission'
import { ask, choose } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { onceInFront } from '@/framework/onceInFront'
import { longToast, showNone } from '@/framework/toast'
import { openScanner } from '@/phone/scanner'
import { isLost, networkLost, postUrl, rowsOf } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { isSerial, printedNumber } from './scannedCode'

export const loadCars = () =>
  postUrl('MoveCar/GetCarCodeList', { UserId: session.user.Id, DailiId: 0, PageIndex: '1', Content: '' })

/** The cars among the user's that `fits` accepts, as records of `useSendOnce`. */
export async function readCars(fits: (car: CarCode) => boolean) {
  const cars = rowsOf(await loadCars(), ({ listCar }) => listCar)
  return cars && cars.filter(fits).map((car) => car.Id)
}

interface Binding {
  /** The server says what is wrong with a code that has none. */
  Scannum?: string
  /** 0 makes a new, empty record. */
  Id: number
}

async function readBinding({ Scannum = '', Id }: Binding) {
  if (!Id) return readCars(({ carNum }) => !carNum)
  const reply = await postUrl('MoveCar/GetScaNumInfo', { Id: 0, Cid: 0, scannum: Scannum })
  if (isLost(reply)) return undefined
  return reply?.Result ? [Id] : []
}

async function scanSticker() {
  if (!(await allowed('scanner', '扫描实物码，请先打开摄像头权限。'))) return
  const scanned = (await openScanner('qr'))?.trim()
  if (!scanned) return
  try {
    return { Scannum: isSerial(scanned) ? scanned : printedNumber(scanned) }
  } catch {
    return showNone('这不是柚栈的实物码')
  }
}

/** A sticker stays with the car that it is bound to. 0 is a new one, `undefined` none. */
async function chooseCar() {
  const reply = await loadCars()
  if (isLost(reply)) return void showNone(networkLost)
  const cars = rowsOf(reply, ({ listCar }) => listCar) ?? []
  const title = '绑定实物码'
  if (!cars.length)
    return (await ask('绑定后请填写车辆信息，别人扫码才能联系到您', { title, ok: '绑定' })) ? 0 : undefined
  const plates = cars.map(({ carNum }) => carNum || '还没有填写车牌的车')
  const index = await choose([...plates, '另一辆车（绑定后填写）'], '这张实物码贴在哪辆车上？')
  return index === undefined ? undefined : (cars[index]?.Id ?? 0)
}

/** The returned function binds a sticker to the car `Id`, 0 for a new one. What it isn't given it asks for. */
export function useStickerBinding() {
  const once = useSendOnce({
    verb: '绑定',
    loading: '正在绑定',
    duration: longToast,
    name: ({ Scannum = '' }: Binding) => `实物码${Scannum}`,
    outcomes: ['已经完成', '没有绑定'],
    records: readBinding,
  })

  const openCodes = onceInFront(() => openPage('pagesMovecode/codelist/codelist', {}, 'replace'))

  return async (car?: number, Scannum?: string) => {
    const sticker = Scannum ? { Scannum } : await scanSticker()
    if (!sticker) return
    const Id = car ?? (sticker.Scannum ? await chooseCar() : 0)
    if (Id === undefined) return
    const binding = { ...sticker, UserId: session.user.Id, Id }
    if (!(await once.send(binding, () => postUrl('MoveCar/BindScannum', binding)))) return
    showNone('绑定成功')
    openCodes()
  }
}
