// The dialogs that many pages share. Each is loaded when it is first asked.
import { openDialog } from '@/framework/ask'
import type { Release } from '@/flows/appUpdate'
import type { Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import type { Region } from './popupCity.vue'

export type { Region }

const screen = () => import('./screen.vue')
const popupCity = () => import('./popupCity.vue')
const passinput = () => import('./passinput.vue')
const dayPicker = () => import('./DayPicker.vue')
const pictureViewer = () => import('./PictureViewer.vue')
const memberFinder = () => import('./findMember.vue')

interface Message {
  title: string
  /** Plain text, or rich text from the server. */
  text?: string
  html?: string
  button?: string
  /** Adds a close icon in the corner. */
  close?: boolean
}

/** A notice with one button; true when that was tapped. */
export const showMessage = async (message: Message): Promise<boolean> => !!(await openDialog(screen, message))

/** Province, city and district; nothing when the user gives up. */
export const pickRegion = (start?: Partial<Region>): Promise<Region | undefined> =>
  openDialog(popupCity, { start })

/** "1990-01-31" between two days, the later one today unless given; nothing when the user gives up. */
export const pickDay = ({
  to = new Date(),
  ...wish
}: {
  title: string
  start?: string
  from: Date
  to?: Date
}) => openDialog(dayPicker, { ...wish, to })

/** Pictures on the whole screen, from the one at `start` on; `offers` after a long press, shared under `title`. */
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
  /** Who has no password sets one first. True: that confirms as well; else the user taps again. */
  goOn?: boolean
  /** Uses the digest while the keypad is up; the text of a refusal lets the user try again. */
  check?: (digest: string) => Promise<string | undefined>
}

/** The digest of the pay password; nothing when the user gives up or has only just set one. */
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

/** One of the two is empty. */
export interface MemberKey {
  ExtensionCode: string
  Mobile: string
}

export interface FoundMember extends Reply {
  Id?: number
  NickName?: string
  Avatar?: string
}

export interface MemberSearch {
  /** Stands in place of a name until somebody is found. */
  title: string
  placeholder: string
  /** Follows the name: "邀请您加入消费商". */
  invites: string
  find: (key: MemberKey) => Promise<FoundMember | undefined>
  /** Told when the user confirms and nobody is found yet. */
  missing?: string
  /** What is done with the confirmed person; false lets the user try again. */
  take: (key: MemberKey, found: FoundMember) => Promise<boolean>
}

/** Looks a person up by invitation code or mobile; true when one was confirmed and taken. */
export const findMember = async (search: MemberSearch): Promise<boolean> =>
  !!(await openDialog(memberFinder, search))

const updateDialog = () => import('./UpdateDialog.vue')

/** Offers a newer release; `market`: through the phone maker's market where the server says so. */
export const offerUpdate = (release: Release, market = false): Promise<void> =>
  openDialog(updateDialog, { release, market })
