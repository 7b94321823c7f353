// How the build cuts the app into files. Left to itself it makes one for each shared module: some thirty a page.
import type { Plugin, Rolldown } from 'vite'

/** A module that at least this many pages and dialogs use goes into a common file. */
const widelyUsed = 20

/** Nearly every visit opens it, so the other modules that it shares with any page go into one file, too. */
const goodsPage = 'src/pagesOrder/goods/goods.vue'

/** As a file's first line: Chromium compiles all of it in the background while it arrives, not later bit by bit. */
const compileAhead = '//# allFunctionsCalledOnLoad\n'

/** `start` and all that it imports, directly or not. */
function withImports(start: string, importsOf: (id: string) => readonly string[] | undefined): Set<string> {
  const found = new Set([start])
  for (const id of found) importsOf(id)?.forEach((other) => found.add(other))
  return found
}

const modulesOf = (id: string, graph: Rolldown.ChunkingContext) =>
  withImports(id, (one) => graph.getModuleInfo(one)?.importedIds)

/** Common modules that need Vant get their own file: its styles are heavy, and a quarter of the pages doesn't use it. */
const commonName = (id: string, graph: Rolldown.ChunkingContext) =>
  [...modulesOf(id, graph)].some((one) => one.includes('node_modules/vant/')) ? 'controls' : 'common'

function splitting(goodsId: string): Rolldown.CodeSplittingOptions {
  let ofGoods: Set<string> | undefined
  const goodsName = (id: string, graph: Rolldown.ChunkingContext) =>
    (ofGoods ??= modulesOf(goodsId, graph)).has(id) ? 'goodsShared' : undefined
  return {
    includeDependenciesRecursively: false,
    groups: [
      { name: 'start', tags: ['$initial'] },
      { debugName: 'widely used', name: commonName, minShareCount: widelyUsed },
      { debugName: 'goods page', name: goodsName, minShareCount: 2 },
    ],
  }
}

/** The files that the pages of each package need, beyond those of the start. */
function packageFiles(bundle: Rolldown.OutputBundle): Map<string, Set<string>> {
  const chunks = new Map(
    Object.values(bundle).flatMap((file) =>
      file.type === 'chunk' && !file.isEntry ? [[file.fileName, file]] : [],
    ),
  )
  const packages = new Map<string, Set<string>>()
  for (const { fileName, moduleIds } of chunks.values()) {
    const name = /\/src\/(pages\w+)\/.*\.vue$/.exec(moduleIds.at(-1) ?? '')?.[1]
    if (!name) continue
    const files = packages.get(name) ?? new Set()
    packages.set(name, files)
    for (const file of withImports(fileName, (one) => chunks.get(one)?.imports)) {
      const chunk = chunks.get(file)
      if (chunk) for (const one of [file, ...(chunk.viteMetadata?.importedCss ?? [])]) files.add(one)
    }
  }
  return packages
}

export function chunks(): Plugin {
  let root = ''
  return {
    name: 'chunks',
    apply: 'build',
    enforce: 'post',
    config: () => ({ build: { rolldownOptions: { preserveEntrySignatures: 'allow-extension' } } }),
    configResolved: (config) => void (root = config.root),
    outputOptions: (options) => ({ ...options, codeSplitting: splitting(`${root}/${goodsPage}`) }),
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        for (const file of Object.values(bundle)) {
          if (file.type !== 'chunk') continue
          if (file.isEntry || file.moduleIds.includes(`${root}/${goodsPage}`))
            file.code = compileAhead + file.code
        }
        // For `preload` of src/framework/views.ts.
        for (const [name, files] of packageFiles(bundle)) {
          this.emitFile({
            type: 'asset',
            fileName: `assets/${name}.json`,
            source: JSON.stringify([...files]),
          })
        }
      },
    },
  }
}
