// Fails on import cycles, those of types included. It runs beside ESLint, whose cache judges each file alone.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { resolveImport, root, sourceFiles } from './sources.js'

function importsOf(file) {
  const found = readFileSync(join(root, file), 'utf8').matchAll(/(?:\bfrom|^import) '([^']+)'$/gm)
  return [...found].flatMap(([, specifier]) => resolveImport(specifier, file) ?? [])
}

const finished = new Set()

function visit(file, trail) {
  if (trail.includes(file)) {
    console.error(`Import cycle: ${[...trail.slice(trail.indexOf(file)), file].join(' -> ')}`)
    process.exitCode = 1
  } else if (!finished.has(file)) {
    for (const next of new Set(importsOf(file))) visit(next, [...trail, file])
    finished.add(file)
  }
}

for (const file of [...sourceFiles('src'), ...sourceFiles('backend')]) visit(file, [])
