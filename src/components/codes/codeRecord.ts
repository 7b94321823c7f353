// A code as its list hands it to the poster and settings pages.
import { reactive } from 'vue'
import type { CarCode } from '@/api/codes'
import type { WifiCode } from '@/api/wifi'
import { drawQr } from '@/flows/device/poster'
import { reopenAs } from '@/framework/navigation'
import { onShow, useEvent, usePage, useRecord } from '@/framework/page'
import { top } from '@/framework/stack'
import type { PosterRoute } from './posters'

type CodeRecord = Partial<CarCode & WifiCode> & {
  Id: number
  /** What its QR code says. Unlike a drawn picture, this survives a reload. */
  link?: string
  /** An older name of `Qrcodeimg`. */
  Qcodeimg?: string
}

type RecordRoute =
  PosterRoute | 'pagesWifi/index/setwifima' | 'pagesWifi/carousel/carousel' | 'pagesWifi/setting/setting'

/** Car codes and WiFi codes count their Ids apart: one must never be saved as the other. */
export const isWifiCode = (record: CodeRecord | undefined): record is CodeRecord =>
  !!record?.Id && !('carNum' in record)

/** The record in `info`, kept up to date with what later pages save, also for a reload. */
export function useCodeRecord(route: RecordRoute): CodeRecord | undefined {
  const page = usePage()
  const given = useRecord<CodeRecord>(route, 'info')
  if (!given) return undefined
  const record = reactive(given)
  let changed = false
  const keep = () => changed && top.value === page && reopenAs(route, { info: JSON.stringify(record) })
  useEvent('wifiSaved', (saved) => {
    if (!isWifiCode(record) || saved.Id !== record.Id) return
    Object.assign(record, saved)
    changed = true
    keep()
  })
  onShow(keep)
  return record
}

/** A QR code for paper: large, with a margin, and readable when a part of it is damaged. */
export const drawCode = (link: string, logo?: string) =>
  drawQr(link, { size: 600, level: 'H', margin: 40, logo })

/** The picture that the record names, else a drawing of its link. */
export const codePicture = async ({ Qrcodeimg, Qcodeimg, link }: CodeRecord, logo?: string) =>
  Qrcodeimg || Qcodeimg || (link ? drawCode(link, logo) : undefined)
