// Fails on a name that stands for two things in `src`, exports and components alike: an editor's auto-import would
// pick either.
import { readFileSync } from 'node:fs'
import { join, posix } from 'node:path'
import { root, sourceFiles } from './sources.js'

const declared =
  /^export (?:declare )?(?:async )?(?:abstract )?(?:const|let|function\*?|class|enum|interface|type) (\w+)/gm

/** A type may share its name with a value of the same file. Pages are named by their routes, in lower case. */
function namesOf(file) {
  const component = /^[A-Z]\w*(?=\.vue$)/.exec(posix.basename(file)) ?? []
  const exported = readFileSync(join(root, file), 'utf8').matchAll(declared)
  return new Set([...component, ...[...exported].map(([, name]) => name)])
}

/** The file that a name was first found in. */
const homes = new Map()

for (const file of sourceFiles('src').filter((file) => !file.endsWith('.test.ts'))) {
  for (const name of namesOf(file)) {
    if (homes.has(name)) {
      console.error(`"${name}" has two meanings: ${homes.get(name)} and ${file}`)
      process.exitCode = 1
    } else homes.set(name, file)
  }
}
