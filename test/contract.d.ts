// Made from the types of `src/api` by `scripts/contract.ts`.

declare module 'virtual:contract' {
  import type { Contract } from '~backend/host/contract'
  const contract: Contract
  export default contract
}
