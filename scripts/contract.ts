// The fields that each endpoint of `src/api` answers, read from its types. The local backend sends nothing else, so that
// a page which counts on more fails here, and not on the platform.
import { join } from 'node:path'
import ts from 'typescript'
import type { Plugin } from 'vite'
import type { Contract, Shape } from '../backend/host/contract'

export function readContract(root: string): Contract {
  const file = join(root, 'src/api/index.ts')
  const program = ts.createProgram([file], {
    strict: true,
    target: ts.ScriptTarget.ESNext,
    lib: ['lib.es5.d.ts'],
    types: [],
    module: ts.ModuleKind.ESNext,
    moduleResolution: ts.ModuleResolutionKind.Bundler,
  })
  const checker = program.getTypeChecker()
  const source = program.getSourceFile(file)!
  const member = (type: ts.Type, name: string) => checker.getTypeOfSymbol(type.getProperty(name)!)

  /** Also `true` for a record whose keys aren't fixed. */
  function shapeOf(type: ts.Type, within: ts.Type[] = []): Shape {
    const parts = type.isUnion() ? type.types : [checker.isArrayLikeType(type) ? elementOf(type) : type]
    if (parts[0] !== type) return parts.map((part) => shapeOf(part, within)).reduce(merge)
    const isRecord = type.flags & (ts.TypeFlags.Object | ts.TypeFlags.Intersection)
    if (!isRecord || within.includes(type) || checker.getIndexInfosOfType(type).length) return true
    return Object.fromEntries(
      checker
        .getPropertiesOfType(type)
        .map((field) => [field.name, shapeOf(checker.getTypeOfSymbol(field), [...within, type])]),
    )
  }
  const elementOf = (list: ts.Type) => checker.getIndexTypeOfType(list, ts.IndexKind.Number)!

  const exported = checker.getExportsOfModule(checker.getSymbolAtLocation(source)!)
  const endpoints = checker.getDeclaredTypeOfSymbol(exported.find(({ name }) => name === 'Endpoints')!)
  return Object.fromEntries(
    checker
      .getPropertiesOfType(endpoints)
      .map(({ name }) => [name, shapeOf(member(member(endpoints, name), 'answers'))]),
  )
}

/** A value beside a record, as `null`, adds no field. */
function merge(one: Shape, other: Shape): Shape {
  if (one === true) return other
  if (other === true) return one
  const names = new Set([...Object.keys(one), ...Object.keys(other)])
  return Object.fromEntries([...names].map((name) => [name, merge(one[name] ?? true, other[name] ?? true)]))
}

const name = 'virtual:contract'

/** For test pages, which have their backend in the browser. */
export function contractForTests(): Plugin {
  let root = ''
  let text: string | undefined
  return {
    name: 'contract',
    configResolved: (config) => void (root = config.root),
    resolveId: (id) => (id === name ? `\0${name}` : undefined),
    load: (id) =>
      id === `\0${name}` ? (text ??= `export default ${JSON.stringify(readContract(root))}`) : undefined,
  }
}
