// App-wide events: a page that finished something notifies whoever listens.
import type { AddressFields, MemberAddressInfo } from '@/api/addressBook'
import type { GoodsParam, OptionCell, OptionMatrix, SpecValue } from '@/api/goodsSpecs'
import type { Warehouse } from '@/api/parcels'
import type { WifiCode } from '@/api/wifi'

/** Every event with the value that it carries. */
export interface AppEvents {
  /** The server refused this token with status 401. */
  sessionEnded: string
  /** Somebody signed out, or another user in: what services still hold of the former one goes. */
  userLeft: true

  /**
   * An order was placed, paid or changed, or may have been: whoever shows orders or stock reloads. A list keeps the card
   * of an order that it names as `unchanged`, because the server refused the change.
   */
  Aq: true | { unchanged: string }
  /** A new delivery address was submitted for an order: its detail page shows a toast and reloads. */
  Ad: true
  /** The merchant shipped an order, or one parcel of it. */
  sucess: 1

  /** The buyer of a trade order was reported. */
  Isclick: 'ok'
  /** A trade order got its address and will be shipped. */
  IsTihuo: 'ok'

  /** A top-up or a transfer succeeded: pages that show a balance reload. */
  ReSuc: true
  /** A withdrawal of this many yuan succeeded: pages that show the balance take it off. */
  Ed: number | string

  /** The address book changed: the saved address, or true after a deletion or a lost answer. */
  As: (Partial<MemberAddressInfo> & { isNew?: boolean }) | true
  /** The user picked this address from the book, or typed one that is not saved. */
  Address: MemberAddressInfo | AddressFields
  /** The user picked this city. */
  city: { code: string; name: string }
  /** The user picked the bank of this name. */
  position: string

  /** The user picked this warehouse as a parcel's recipient. */
  dwAddress: Warehouse
  /** A waybill was cancelled. */
  closedd: 1

  /** The real-name certification succeeded. */
  setCertName: 'true'
  /** The Alipay account for withdrawals was saved. */
  setpayAli: string
  /** The bank account for withdrawals was saved. */
  setpayBank: string

  /** A goods was saved: the merchant's goods lists reload. */
  refresh: { refresh: true }
  /** The values of a spec kind were saved: all values of the goods, and its options. */
  spec: { spec: SpecValue[]; option: OptionMatrix }
  /** The list of options was saved. */
  goodsoption: OptionMatrix
  /** One option was saved. */
  option: OptionCell
  /** The prices of this option go to all options. */
  copyoption: OptionCell
  /** The parameters of a goods were saved. */
  param: GoodsParam[]

  /** These fields of a WiFi code were saved: pages that hold its record merge them. */
  wifiSaved: Pick<WifiCode, 'Id'> & Partial<WifiCode>

  /** An article was deleted or its mark as a favourite changed, or may have been: lists of articles reload. */
  articleChanged: true

  /** The user picked goods to send as a chat message; the record is the message's body. */
  shoplink: { shoplink: { title: string; thumb: string; goodsid: number; shareid: number } }
  /** The same for an article. */
  newslink: {
    newslink: { title: string; thumb: string; newsid: number; ArticleType: number; shareid: number }
  }
  /** The user picked these contacts. */
  selectlist: { _id: string }[]
  /** The user picked these chat groups. */
  selectqunlist: { group_info: { _id: string } }[]
}

export type AppEvent = keyof AppEvents
export type Listener<Event extends AppEvent> = (value: AppEvents[Event]) => void

const listeners: { [Event in AppEvent]?: Set<Listener<Event>> } = {}

/** For what is no page; pages use `emit`. */
export function announce<Event extends AppEvent>(event: Event, value: AppEvents[Event]) {
  for (const listener of [...(listeners[event] ?? [])]) listener(value)
}

/** Returns the function that stops listening. Pages use `useEvent`, which ends with the page. */
export function listen<Event extends AppEvent>(event: Event, listener: Listener<Event>): () => void {
  const table: { [Name in Event]?: Set<Listener<Name>> } = listeners
  const all = (table[event] ??= new Set())
  all.add(listener)
  return () => void all.delete(listener)
}
