// The registration's photos: kept in its drafts, read through the OCR gateway, uploaded to the file service.
import { readRecord } from '@/rules/json'
import { showLoading } from '@/framework/toast'
import { authorise } from '@/phone/accounts'
import { dataUrl, uploadFile } from '@/phone/files'
import { photoWithoutPlace, redraw } from '@/phone/redraw'
import { within } from '@/phone/timeLimit'
import { config } from '@/utils/config'

/** Pixels: small print stays legible, and all drafts still fit into the device store. */
const longestSide = 1200
const patience = 15_000

/** A data URL, which outlives a restart as a chosen file does not; `undefined` for a file that is no picture. */
export async function draftPhoto(file: Blob): Promise<string | undefined> {
  const photo = await redraw(file, { longest: longestSide, type: 'image/jpeg', quality: 70 })
  return photo && dataUrl(photo)
}

/** Filled while the app runs: the gateway exchanges a WeChat login code for the key that its recognitions need. */
export const gateway = { aiBaiduSessionKey: '' }

async function signInToGateway() {
  const login = await authorise('weixin')
  if (typeof login === 'string') return
  const url = `${config.OcrGatewayHost}/weapp/login?${new URLSearchParams({ code: login.code })}`
  const reply = await within(patience, async (signal) => (await fetch(url, { signal })).text()).catch(
    () => undefined,
  )
  const { code, data } = readRecord<{ code?: number; data?: { sessionKey?: string } }>(reply) ?? {}
  if (code === 0) gateway.aiBaiduSessionKey = data?.sessionKey ?? ''
}

interface Recognition {
  /** By their labels on the document. */
  words_result?: Partial<Record<string, { words?: string }>>
  result?: { bank_card_number?: string }
}

/** Empty when nothing could be read, the gateway didn't answer, or there is no key for it, as in a browser. */
export async function recognise(
  document: 'business_license' | 'idcard' | 'bankcard',
  photo: File,
  form: Record<string, string> = {},
): Promise<Recognition> {
  if (!gateway.aiBaiduSessionKey && !authorise.missing) await signInToGateway()
  if (!gateway.aiBaiduSessionKey) return {}
  const close = showLoading('智能识别中')
  const drawn = await photoWithoutPlace(photo)
  const image = drawn && new File([drawn], photo.name, { type: drawn.type })
  const answer =
    image &&
    (await uploadFile(
      `${config.OcrGatewayHost}/weapp/rest/2.0/ocr/v1/${document}`,
      { ...form, image },
      { sessionKey: gateway.aiBaiduSessionKey },
    ))
  close()
  return readRecord<Recognition>(answer) ?? {}
}

/** The file of a photo that a draft holds. */
export const fileOf = (photo: string): Promise<Blob | undefined> =>
  fetch(photo)
    .then((answer) => answer.blob())
    .catch(() => undefined)

/** One picture with all photos, one below the other: the application has a single place for an account's papers. */
export async function stacked(photos: string[]): Promise<string> {
  const files = photos.length > 1 ? await Promise.all(photos.map(fileOf)) : []
  const drawn = files.map((file) => (file ? createImageBitmap(file).catch(() => []) : []))
  const pictures = (await Promise.all(drawn)).flat()
  if (pictures.length < 2) return photos[0] ?? ''
  const width = Math.max(...pictures.map((picture) => picture.width))
  const height = pictures.reduce((sum, picture) => sum + picture.height, 0)
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  let top = 0
  for (const picture of pictures) {
    canvas.getContext('2d')?.drawImage(picture, 0, top)
    top += picture.height
  }
  return canvas.toDataURL('image/jpeg', 0.7)
}

/** The photo's id at the file service; empty after a failure. */
export async function uploadPhoto(photo: string): Promise<string> {
  const image = await fileOf(photo)
  const answer = image && (await uploadFile(`${config.FileServiceHost}/api/_file/UploadImage`, { image }))
  return String(readRecord<{ Id?: string | number }>(answer)?.Id ?? '')
}
