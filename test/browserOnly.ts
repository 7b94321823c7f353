// Imported first, this makes a test file's app the one that a real platform's users have in a browser: without
// the local backend's stand-ins for a phone. While tests run, Vite keeps `__LOCAL__` as a global.
Object.assign(globalThis, { __LOCAL__: false })

// A real platform's build is given its secrets by the settings.
const { orderSecrets } = await import('@/utils/config')
Object.assign(orderSecrets, { key: 'local-order-key', salt: 'local-order-salt' })

export {}
