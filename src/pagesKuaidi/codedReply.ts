import { codeOfSuccess, type CodedReply } from '@/api/parcels'
import { readRecord } from '@/rules/json'

/** The list in a reply that has `code` and `result`; `undefined` when the call failed. */
export function listIn<Row>(reply: Partial<CodedReply> | undefined): Row[] | undefined {
  const list = Number(reply?.code) === codeOfSuccess ? readRecord<Row[]>(reply?.result) : undefined
  return Array.isArray(list) ? list : undefined
}
