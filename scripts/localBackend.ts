// Serves the local backend from the dev server's own port.
import { Readable } from 'node:stream'
import { runnerImport, type Connect, type Plugin, type ResolvedConfig } from 'vite'
import type { createBackend as Create } from '../backend'
import { readContract } from './contract.ts'

type BackendModule = { createBackend: typeof Create }

function answerFrom(load: () => Promise<BackendModule>, root: string): Connect.NextHandleFunction {
  let made: typeof Create | undefined
  let backend: ReturnType<typeof Create>
  return async (req, res, next) => {
    if (!/^\/(api|services|pictures|backstage)\b/.test(req.url ?? '')) return next()
    try {
      const { createBackend } = await load()
      if (req.socket.destroyed) return // whoever asked has gone meanwhile
      if (made !== createBackend) {
        made = createBackend
        backend = createBackend(readContract(root))
      }
      const withBody = req.method !== 'GET' && req.method !== 'HEAD'
      const request = new Request(`http://${req.headers.host}${req.originalUrl}`, {
        method: req.method,
        headers: Object.entries(req.headers).flatMap(([name, value]): [string, string][] =>
          typeof value === 'string' ? [[name, value]] : [],
        ),
        // Node's fetch asks for the half-duplex mark on streamed bodies.
        ...(withBody && ({ body: Readable.toWeb(req), duplex: 'half' } as object)),
      })
      const response = await backend.answer(request)
      if (!response) return next()
      res.statusCode = response.status
      response.headers.forEach((value, name) => res.setHeader(name, value))
      res.end(Buffer.from(await response.arrayBuffer()))
    } catch (error) {
      if (!req.socket.destroyed) next(error)
    }
  }
}

function loadOnce({ resolve: { alias } }: ResolvedConfig) {
  let loaded: Promise<{ module: BackendModule }> | undefined
  return async () =>
    (await (loaded ??= runnerImport<BackendModule>('/backend/index.ts', { resolve: { alias } }))).module
}

export function localBackend(): Plugin {
  return {
    name: 'local-backend',
    async configureServer(server) {
      const printUrls = server.printUrls.bind(server)
      server.printUrls = () => {
        printUrls()
        server.config.logger.info(
          '\n  Sign in with mobile 13900000101, password yz123456 (pay password 123456, SMS code 1234).' +
            '\n  What other people would do: /backstage\n',
        )
      }
      // Follows edits. A test page has its own backend and only fetches pictures from here.
      const latest = () => server.ssrLoadModule('/backend/index.ts') as Promise<BackendModule>
      const load = process.env.VITEST ? loadOnce(server.config) : latest
      // Before the tests begin: amid their files it loads so slowly that waiting pictures block the browser's connections.
      if (process.env.VITEST && server.httpServer) await load()
      server.middlewares.use(answerFrom(load, server.config.root))
    },
    configurePreviewServer(server) {
      server.middlewares.use(answerFrom(loadOnce(server.config), server.config.root))
    },
  }
}
