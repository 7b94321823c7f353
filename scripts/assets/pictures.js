// Draws the pictures in public/static from their sources in pictures/: `node scripts/assets/pictures.js [word in the name]`.
// Needs librsvg2-bin, pngquant, netpbm and fonts-noto-cjk (Debian's packages).
import { execFileSync } from 'node:child_process'
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

const here = dirname(fileURLToPath(import.meta.url))
const sources = join(here, 'pictures')
const target = join(here, '../../public/static')

const run = (tool, args, input) => execFileSync(tool, args, { input, maxBuffer: 2 ** 26 })

// What several pictures show (the pomelo, the parcel ...) is drawn once; a source places it with <use href="#pomelo" />.
const shapes = readFileSync(join(sources, 'shapes.svg'), 'utf8').match(/<defs>.*<\/defs>/s)[0]

const encode = {
  png: (png) => run('pngquant', ['--speed', '1', '--strip', '256', '-'], png),
  jpg: (png) => run('pnmtojpeg', ['--quality=82', '--optimize', '--progressive'], run('pngtopnm', [], png)),
}

// `logo.png.svg` becomes `logo.png`, as large as its source says.
const names = readdirSync(sources, { recursive: true })
  .filter((file) => /\.(png|jpg)\.svg$/.test(file))
  .map((file) => file.slice(0, -'.svg'.length))

for (const name of names.filter((name) => name.includes(process.argv[2] ?? ''))) {
  const drawing = readFileSync(join(sources, `${name}.svg`), 'utf8').replace(/<svg[^>]*>/, `$&${shapes}`)
  const png = run('rsvg-convert', [], drawing)
  mkdirSync(dirname(join(target, name)), { recursive: true })
  writeFileSync(join(target, name), encode[name.slice(-3)](png))
}
