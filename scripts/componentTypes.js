// Writes components.d.ts, which gives the type check the components that templates place without an import.
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { pascalCase, root, sharedComponents, sourceFiles } from './lint/sources.js'

const { icons } = createRequire(import.meta.url)('@iconify-json/ri/icons.json')

const types = new Map()
for (const [name, file] of sharedComponents()) types.set(name, `typeof import('./${file}')['default']`)

for (const file of sourceFiles('src').filter((file) => file.endsWith('.vue'))) {
  const text = readFileSync(join(root, file), 'utf8')
  for (const [, name] of text.matchAll(/<van-([a-z-]+)/g)) {
    types.set(pascalCase(`van-${name}`), `typeof import('vant/es')['${pascalCase(name)}']`)
  }
  for (const [, name] of text.matchAll(/<i-ri-([a-z\d-]+)/g)) {
    if (icons[name]) types.set(pascalCase(`i-ri-${name}`), `typeof import('~icons/ri/${name}')['default']`)
  }
}

const lines = [...types].sort().map(([name, type]) => `    ${name}: ${type}\n`)
const text = `// Written by scripts/componentTypes.js.
export {}

declare module 'vue' {
  export interface GlobalComponents {
${lines.join('')}  }
}
`

// An unchanged file is left alone: a running type check may be reading it.
const target = join(root, 'components.d.ts')
if (!existsSync(target) || readFileSync(target, 'utf8') !== text) writeFileSync(target, text)
