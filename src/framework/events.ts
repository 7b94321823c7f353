// App-wide events: a page that finished something notifies whoever listens.
import type { MemberAddressInfo } from '@/api/account'

type TypedAddress = Pick<
  MemberAddressInfo,
  'RealName' | 'Mobile' | 'Province' | 'City' | 'Area' | 'Address' | 'Lon' | 'Lat'
>

/** Every event with the value that it carries. */
export interface AppEvents {
  /** The server refused this token with status 401. */
  sessionEnded: string

  /** An order was placed, paid or changed, or may have been: whoever shows orders or stock reloads. */
  Aq: true
  /** An order was deleted: its detail page closes. */
  Ad: true
  /** The merchant shipped the last parcel of an order. */
  sucess: 1

  /** A top-up or a transfer succeeded: pages that show a balance reload. */
  ReSuc: true
  /** A withdrawal of this many yuan succeeded: pages that show the balance take it off. */
  Ed: number | string

  /** The address book changed: the saved address, or true after a deletion. */
  As: Partial<MemberAddressInfo> | true
  /** The user picked this address from the book, or typed one that is not saved. */
  Address: MemberAddressInfo | TypedAddress
  /** The user picked this city. */
  city: { code: string; name: string }
  /** The user picked the bank of this name. */
  position: string

  /** The sign-in password was set. */
  setpwd: 'true'
  /** The pay password was set. */
  setpaypwd: 'true'
  /** The real-name certification succeeded. */
  setCertName: 'true'
  /** The Alipay account for withdrawals was saved. */
  setpayAli: string
  /** The bank account for withdrawals was saved. */
  setpayBank: string
  /** A referrer was added. */
  istjsuccess: true

  /** The user picked goods to send as a chat message; the record is the message's body. */
  shoplink: { shoplink: { title: string; thumb: string; goodsid: number; shareid: number } }
  /** The user picked these contacts. */
  selectlist: { _id: string }[]
  /** The user picked these chat groups. */
  selectqunlist: { group_info: { _id: string } }[]
}

export type AppEvent = keyof AppEvents
export type Listener<Event extends AppEvent> = (value: AppEvents[Event]) => void

const listeners: { [Event in AppEvent]?: Set<Listener<Event>> } = {}

export function emit<Event extends AppEvent>(event: Event, value: AppEvents[Event]) {
  for (const listener of [...(listeners[event] ?? [])]) listener(value)
}

/** Returns the function that stops listening. Pages use `useEvent`, which ends with the page. */
export function listen<Event extends AppEvent>(event: Event, listener: Listener<Event>): () => void {
  const table: { [Name in Event]?: Set<Listener<Name>> } = listeners
  const all = (table[event] ??= new Set())
  all.add(listener)
  return () => void all.delete(listener)
}
