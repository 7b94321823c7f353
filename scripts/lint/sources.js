// The project's source files and what their imports name. Paths are relative to the root, with "/".
import { readdirSync, statSync } from 'node:fs'
import { join, posix, sep } from 'node:path'
import { fileURLToPath } from 'node:url'

export const root = fileURLToPath(new URL('../..', import.meta.url))

export const sourceFiles = (folder) =>
  readdirSync(join(root, folder), { recursive: true })
    .filter((file) => /\.(ts|vue)$/.test(file))
    .map((file) => `${folder}/${file.replaceAll(sep, '/')}`)

export const pascalCase = (name) => name.replace(/(?:^|-)(\w)/g, (_, first) => first.toUpperCase())

/** The components that any template may place by name, with their files. */
export function sharedComponents() {
  const components = new Map()
  for (const file of sourceFiles('src/components').filter((file) => file.endsWith('.vue'))) {
    const name = pascalCase(posix.basename(file, '.vue'))
    if (components.has(name)) throw new Error(`${file} has the name of ${components.get(name)}`)
    components.set(name, file)
  }
  return components
}

const aliases = { '@': 'src', '~backend': 'backend', '~test': 'test' }

/** The file that an import names; `undefined` for an npm package. */
export function resolveImport(specifier, importer) {
  const [first, ...rest] = specifier.split('/')
  const folder = first.startsWith('.') ? posix.join(posix.dirname(importer), first) : aliases[first]
  if (!folder) return undefined
  const path = posix.join(folder, ...rest)
  const isFile = (file) => statSync(join(root, file), { throwIfNoEntry: false })?.isFile()
  return [path, `${path}.ts`, `${path}/index.ts`].find(isFile)
}
