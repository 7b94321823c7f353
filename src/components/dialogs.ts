// The dialogs that many pages share. Each is loaded when it is first opened.
import type { Release } from '@/api/releases'
import { openDialog } from '@/framework/ask'
import { day } from '@/rules/dates'
import { serverNow } from '@/utils/httpClient'
import { session } from '@/utils/session'
import type { Region } from './forms/popupCity.vue'
import type { MemberSearch } from './teams/memberSearch'

export type { Region }

const screen = () => import('./base/screen.vue')
const popupCity = () => import('./forms/popupCity.vue')
const passinput = () => import('@/components/checkout/passinput.vue')
const dayPicker = () => import('./forms/DayPicker.vue')
const timePicker = () => import('./forms/TimePicker.vue')
const pictureViewer = () => import('./base/PictureViewer.vue')
const memberFinder = () => import('./teams/FindMember.vue')

interface Message {
  title: string
  /** Plain text, or rich text from the server. */
  text?: string
  html?: string
  button?: string
  /** Adds a close icon in the corner. */
  close?: boolean
  /** A tap anywhere closes it. */
  anyTap?: boolean
}

/** A notice with one button; true when that was tapped. */
export const showMessage = async (message: Message): Promise<boolean> => !!(await openDialog(screen, message))

/** Province, city and district; `undefined` when the user cancels. */
export const pickRegion = (start?: Partial<Region>): Promise<Region | undefined> =>
  openDialog(popupCity, { start })

/** "1990-01-31", a day up to today; `undefined` when the user cancels. */
export const pickDay = (wish: { title: string; start?: string; from: string }) =>
  openDialog(dayPicker, { ...wish, to: day(serverNow()) })

/** A time of day, "09:30"; `undefined` when the user cancels. */
export const pickTime = (title: string, start: string) => openDialog(timePicker, { title, start })

/** Pictures on the whole screen, starting at index `start`; `offers` after a long press, shared under `title`. */
export const showPictures = (
  pictures: string[],
  start = 0,
  options: { title?: string; offers?: ('chat' | 'moments' | 'save' | 'favourites')[] } = {},
) => openDialog(pictureViewer, { pictures, start, ...options })

interface PayPasswordRequest {
  /** What it is asked for: "余额支付". */
  title: string
  /** The heading: "请输入支付密码". */
  paytitle?: string
  amount?: number
  /** A user without a pay password sets one first. True: that also confirms; else the user taps again. */
  goOn?: boolean
  /** Sends the digest while the keypad is open. A returned text is shown as the refusal, and the user may retry. */
  check?: (digest: string) => Promise<string | undefined>
}

/** The digest of the pay password; `undefined` when the user cancels or has only just set one. */
export async function askPayPassword({ title, paytitle, amount, goOn, check }: PayPasswordRequest) {
  const { PayPwdStatus } = session.user
  if (!PayPwdStatus && !goOn) return void (await openDialog(passinput, { PayPwdStatus }))
  // A check under way still decides when the user goes back meanwhile.
  let accepted: Promise<string | undefined> | undefined
  const watched = (digest: string) => {
    const refusal = check?.(digest) ?? Promise.resolve(undefined)
    accepted = refusal.then((text) => (text === undefined ? digest : undefined))
    return refusal
  }
  const digest = await openDialog(passinput, { title, paytitle, money: amount, PayPwdStatus, check: watched })
  return digest ?? accepted
}

/** Sets the first pay password or changes it; true when that is done. */
export async function changePayPassword(): Promise<boolean> {
  const { PayPwdStatus } = session.user
  return !!(await openDialog(passinput, { PayPwdStatus, EditPwdStatus: PayPwdStatus }))
}

/** Six digits for a form that sends them itself. */
export const typePayPassword = (title: string): Promise<string | undefined> =>
  openDialog(passinput, { title, PayPwdStatus: true })

/** Looks a person up by invitation code or mobile; true when one was confirmed and taken. */
export const findMember = async (search: MemberSearch): Promise<boolean> =>
  !!(await openDialog(memberFinder, search))

const redPacket = () => import('./tasks/RedPacket.vue')

export interface Packet {
  title: string
  amount?: number
  picture?: string
  note?: string
  button?: string
}

/** An opened red packet with what was won or is offered; true when its button was tapped. */
export const showRedPacket = async (packet: Packet): Promise<boolean> =>
  !!(await openDialog(redPacket, packet))

const updateDialog = () => import('./device/UpdateDialog.vue')

/** Offers a newer release; `market`: through the phone maker's market where the server says so. */
export const offerUpdate = (release: Release, market = false): Promise<void> =>
  openDialog(updateDialog, { release, market })
