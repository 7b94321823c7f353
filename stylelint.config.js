// Refuses what iOS 15.4 or WebView 97 can't draw (`browserslist` in package.json). Where an older phone only misses a
// refinement, the feature is allowed here.
const refinements = [
  'at-rules.supports',
  'properties.align-content.flex_context.start_end',
  'properties.-webkit-touch-callout',
  'properties.contain-intrinsic-height',
  'properties.contain-intrinsic-size',
  'properties.content-visibility',
  'properties.overscroll-behavior',
  'properties.overscroll-behavior-x',
  'properties.overscroll-behavior-y',
  'properties.resize',
  'properties.scrollbar-width',
  // `scripts/lint/looks.js` wants another unit before it.
  'types.length.viewport_percentage_units_dynamic',
]

/** @type {import('stylelint').Config} */
export default {
  plugins: ['stylelint-browser-compat'],
  rules: {
    'plugin/browser-compat': [
      true,
      { allow: { features: refinements, flagged: false, partialImplementation: true, prefix: true } },
    ],
  },
  overrides: [{ files: ['**/*.vue'], customSyntax: 'postcss-html' }],
}
