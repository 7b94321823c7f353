/*
 * Puts ESLint's flat config together from the recommended TypeScript and Vue sets, the rules for
 * the whole project, and blocks for certain folders. Where several blocks match a file, a later
 * one overrides an earlier setting of the same rule, so their order counts. The project's own
 * rules, `layers` and `looks`, come in as inline plugins under the prefixes `project` and `style`.
 */
import compat from 'eslint-plugin-compat'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import { layers } from './scripts/lint/layers.js'
import { looks } from './scripts/lint/looks.js'

/**
 * Written by hand, like the method names below: `compat/compat` takes its versions from the
 * `browserslist`, and a change there reaches neither.
 */
const tooNew = 'iOS 15.4 or Android WebView 97 lacks this.'
/** What eslint-plugin-compat doesn't find, or only on a literal. */
const newMethods =
  'toSorted toReversed toSpliced roundRect checkVisibility groupBy withResolvers fromAsync canParse showPopover'.split(
    ' ',
  )

/**
 * Matches only a literal spread directly, as in `{ ...{ a: 1 } }`. A literal behind a condition,
 * `{ ...(b && { a: 1 }) }`, has another parent and passes.
 */
const packedFields = {
  selector: 'ObjectExpression > SpreadElement > ObjectExpression',
  message: 'Write the fields out: a spread literal hides misspelt ones from the type check.',
}

/**
 * Names no element, so it holds for `type="number"` on any tag.
 */
const cuttingNumber = {
  key: 'type',
  value: 'number',
  message: 'This makes 125 of "12,5": use takeNumber.',
}

/**
 * Leaves out the attribute, because the two rules that spread this in call it differently: `key`
 * for `maxlength="5"`, `argument` for `:maxlength="5"`.
 */
const cuttingLimit = { element: 'van-field', message: 'This limit also cuts a stored text: use TextField.' }

/**
 * An object with nothing but `ignores` excludes those paths from all linting; beside `files`,
 * `ignores` narrows just its own block. The last block has to stay behind the one that sets
 * `no-console`, or scripts could not print.
 */
export default ts.config(
  { ignores: ['dist', 'node_modules', 'public', 'components.d.ts'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
      eqeqeq: ['error', 'smart'],
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'with-single-extends' }],
      'no-console': ['error', { allow: ['warn', 'error'] }],
      'no-restricted-syntax': ['error', packedFields],
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      // Props that the platform has a name for keep it: `PayPwdStatus`.
      'vue/prop-name-casing': ['warn', 'camelCase', { ignoreProps: ['/^[A-Z]/'] }],
      // HTML from outside goes through RichText, which switches this off for its one line.
      'vue/no-v-html': 'error',
      'vue/no-restricted-static-attribute': ['error', { key: 'maxlength', ...cuttingLimit }, cuttingNumber],
      'vue/no-restricted-v-bind': ['error', { argument: 'maxlength', ...cuttingLimit }],
      'vue/no-restricted-html-elements': [
        'error',
        ...['van-popup', 'van-dialog', 'van-action-sheet'].map((element) => ({
          element,
          message: 'Use PopupSheet, which closes on a step back and has a name.',
        })),
        { element: 'van-search', message: 'Use SearchField.' },
        { element: 'van-swipe', message: 'Use SlideStrip, BannerSlides or LineTicker.' },
      ],
      // Layout is prettier's.
      'vue/html-self-closing': 'off',
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/multiline-html-element-content-newline': 'off',
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/first-attribute-linebreak': 'off',
    },
  },
  { files: ['**/*.vue'], plugins: { style: { rules: { looks } } }, rules: { 'style/looks': 'error' } },
  {
    files: ['{src,backend}/**/*.{ts,vue}'],
    ignores: ['**/*.{test,fixture}.ts'],
    plugins: { project: { rules: { layers } } },
    rules: { 'project/layers': 'error' },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['**/*.{test,fixture}.ts'],
    plugins: { compat },
    // Asked for before they are used.
    settings: {
      polyfills: ['BarcodeDetector', 'Navigation', 'navigator.vibrate', 'navigator.userActivation'],
    },
    rules: {
      // By the `browserslist` of package.json.
      'compat/compat': 'error',
      'no-restricted-properties': [
        'error',
        { object: 'AbortSignal', message: tooNew },
        { object: 'URL', property: 'parse', message: tooNew },
        { property: 'randomUUID', message: 'Only pages from https have this.' },
        ...newMethods.map((property) => ({ property, message: tooNew })),
      ],
    },
  },
  { files: ['scripts/**'], rules: { 'no-console': 'off' } },
)
