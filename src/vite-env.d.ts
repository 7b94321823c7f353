/// <reference types="vite/client" />

/** Settings that a build may be given; each has a value for the local backend. */
type ImportMetaEnv = Partial<Record<`VITE_${string}`, string>>
