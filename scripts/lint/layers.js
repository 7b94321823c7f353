// Keeps the layers of ARCHITECTURE.md: for imports of every kind, and for components placed by name.
import { relative, sep } from 'node:path'
import { pascalCase, resolveImport, root, sharedComponents } from './sources.js'

const shared = ['utils', 'framework', 'phone', 'rules', 'api']

/** What each folder may use beside itself. The files directly in `src` may use all of `src`. */
const mayUse = {
  api: [],
  rules: ['api'],
  phone: ['api'],
  framework: ['phone', 'rules', 'api'],
  utils: ['framework', 'phone', 'rules', 'api'],
  components: shared,
  pages: ['components', ...shared],
  backend: ['api'],
}

/** "rules", "pagesOrder", "backend"; "src" for the app's entry files. */
function folderOf(file) {
  const [top, folder, ...rest] = file.split('/')
  return top === 'src' && rest.length ? folder : top
}

function isAllowed(from, to) {
  if (from === to) return true
  if (from === 'src') return !['backend', 'test', 'scripts'].includes(to)
  return mayUse[from.startsWith('pages') ? 'pages' : from]?.includes(to) ?? false
}

const components = sharedComponents()

export const layers = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const file = relative(root, context.filename).replaceAll(sep, '/')
    const imported = new Set()

    function check(node, target) {
      const [from, to] = [folderOf(file), target && folderOf(target)]
      if (!to || target.endsWith('.json') || isAllowed(from, to)) return
      context.report({ node, message: `${from} may not use ${to}: see the layers in ARCHITECTURE.md.` })
    }

    const checkSource = ({ source }) => {
      if (typeof source?.value === 'string') check(source, resolveImport(source.value, file))
    }

    const inScript = {
      'ImportDeclaration, ImportExpression, ExportNamedDeclaration, ExportAllDeclaration, TSImportType':
        checkSource,
      ImportDefaultSpecifier: ({ local }) => imported.add(pascalCase(local.name)),
    }
    const inTemplate = {
      VElement({ rawName, startTag }) {
        const name = pascalCase(rawName)
        if (!imported.has(name)) check(startTag, components.get(name))
      },
    }
    return context.sourceCode.parserServices.defineTemplateBodyVisitor?.(inTemplate, inScript) ?? inScript
  },
}
