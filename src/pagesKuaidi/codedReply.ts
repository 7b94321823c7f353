import { codeOfSuccess, type CodedReply } from '@/api/parcels'
import { readRecord } from '@/framework/page'

/** A list sent as JSON text; `undefined` when it is unreadable. */
export function readList<Row>(json: string | null | undefined): Row[] | undefined {
  const list = readRecord<Row[]>(json)
  return Array.isArray(list) ? list : undefined
}

/** The list in a reply that has `code` and `result`; `undefined` when the call failed. */
export const listIn = <Row>(reply: Partial<CodedReply> | undefined) =>
  Number(reply?.code) === codeOfSuccess ? readList<Row>(reply?.result) : undefined
