/// <reference types="vite/client" />

/** True beside the local backend. In a build for a real platform it is false, and what it guards is left out. */
declare const __LOCAL__: boolean

/** Settings that a build may be given; each has a value for the local backend. */
type ImportMetaEnv = Partial<Record<`VITE_${string}`, string>>
