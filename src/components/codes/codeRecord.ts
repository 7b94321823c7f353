// A code as its list hands it to the poster and settings pages.
import { reactive } from 'vue'
import type { CarCode } from '@/api/codes'
import type { WifiCode } from '@/api/wifi'
import { drawQr } from '@/components/device/poster'
import { emit, useEvent, useRecord } from '@/framework/page'
import { readStore, removeStore, writeStore } from '@/framework/store'
import type { StoreValue } from '@/framework/storeKeys'
import type { PosterRoute } from './posters'

type CodeRecord = Partial<CarCode & WifiCode> & {
  Id: number
  /** What its QR code says. Unlike a drawn picture, this survives a reload. */
  link?: string
  /** The `Qrcodeimg` of a pet. */
  Qcodeimg?: string
}

type RecordRoute =
  PosterRoute | 'pagesWifi/index/setwifima' | 'pagesWifi/carousel/carousel' | 'pagesWifi/setting/setting'

/** Each kind of code counts its Ids apart: a car or pet must never be saved as the WiFi code of its Id. */
export const isWifiCode = (record: CodeRecord | undefined): record is CodeRecord =>
  !!record?.Id && !('carNum' in record || 'petName' in record)

/**
 * The settings saved since the list handed out its record. History entries still hold that record, and after
 * a reload their pages would save its old values again.
 */
const settingsKey = 'wifiSettings'
type Settings = StoreValue<typeof settingsKey>

function settingsOf(Id: number) {
  const settings = readStore(settingsKey)
  return settings?.Id === Id ? settings : undefined
}

export function announceSettings(saved: Settings) {
  writeStore(settingsKey, { ...settingsOf(saved.Id), ...saved })
  emit('wifiSaved', saved)
}

export const forgetSettings = () => removeStore(settingsKey)

/** The record in `info`, kept up to date with what later pages save. */
export function useCodeRecord(route: RecordRoute): CodeRecord | undefined {
  const given = useRecord<CodeRecord>(route, 'info')
  if (!given) return undefined
  const record = reactive(given)
  const merge = (saved?: Settings) =>
    isWifiCode(record) && saved?.Id === record.Id && Object.assign(record, saved)
  merge(settingsOf(record.Id))
  useEvent('wifiSaved', merge)
  return record
}

/** A QR code for paper: large, with a margin, and readable when a part of it is damaged. */
export const drawCode = (link: string, logo?: string) =>
  drawQr(link, { size: 600, level: 'H', margin: 40, logo })

/** The picture that the record names, else a drawing of its link. */
export const codePicture = async ({ Qrcodeimg, Qcodeimg, link }: CodeRecord, logo?: string) =>
  Qrcodeimg || Qcodeimg || (link ? drawCode(link, logo) : undefined)
