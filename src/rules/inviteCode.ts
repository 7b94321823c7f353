// What names a user in links: his Id, or his invitation code.

export const inviteCodeBase = 800_000_000

export const inviteCode = (Id: number) => inviteCodeBase + Id

/** A referrer from outside is an Id or an invitation code, perhaps with the words after a copied link; 0 when it is neither. */
export function referrerId(value: string | number | undefined | null): number {
  const number = Number(String(value ?? '').split('，')[0])
  if (!Number.isSafeInteger(number) || number <= 0) return 0
  return number > inviteCodeBase ? number - inviteCodeBase : number
}
