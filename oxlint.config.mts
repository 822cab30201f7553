import { defineConfig, type OxlintOverride } from 'oxlint';

/** The areas of `src`. Each may import those before it. */
const areas = [
  'assets',
  'config',
  'platform',
  'seams',
  'domain',
  'i18n',
  'diagnostics',
  'models',
  'backend',
  'stores',
  'components',
  'renderer',
  'payments',
  'delivery',
  'navigation',
  'screens',
  'app',
];

const oneWay =
  'Imports point one way, from the screens down; where a lower area needs a higher one, it offers a registration point.';

const refuse = (area: string, others: readonly string[], message: string): OxlintOverride => ({
  files: [`src/${area}/**`],
  rules: {
    'no-restricted-imports': [
      'error',
      { patterns: [{ regex: `^(\\.\\./)+(${others.join('|')})(/|$)`, message }] },
    ],
  },
});

const ofRenderer = ['assets', 'config', 'domain', 'i18n', 'renderer'];

const phonesLack = "The phones' script engine lacks it.";

export default defineConfig({
  plugins: ['typescript', 'import', 'react', 'vitest', 'unicorn', 'oxc'],
  categories: { correctness: 'error' },
  rules: {
    'import/no-cycle': 'error',
    'typescript/no-explicit-any': 'error',
    'react/rules-of-hooks': 'error',
    'no-empty-pattern': 'off',
    'vitest/no-conditional-expect': 'off',
    'vitest/valid-expect': 'off',
    'react/refs': 'off',
    'react/purity': 'off',
    'react/static-components': 'off',
    'vitest/require-to-throw-message': 'off',
    'vitest/require-mock-type-parameters': 'off',
    'react/globals': 'off',
    'vitest/expect-expect': 'off',
  },
  ignorePatterns: ['dist*', '/ios', '/android', '**/node_modules'],
  overrides: [
    {
      files: ['src/**'],
      rules: {
        'no-restricted-properties': [
          'error',
          { property: 'toSorted', message: `${phonesLack} [...list].sort() does the same.` },
          { object: 'Object', property: 'groupBy', message: phonesLack },
          { object: 'Map', property: 'groupBy', message: phonesLack },
          { object: 'Array', property: 'fromAsync', message: phonesLack },
        ],
      },
    },
    ...areas.slice(0, -1).map((area, index) => refuse(area, areas.slice(index + 1), oneWay)),
    refuse(
      'renderer',
      areas.filter(area => !ofRenderer.includes(area)),
      'The renderer draws pages anywhere: it knows domain, i18n and itself only.',
    ),
    {
      files: ['**/*.test.ts', '**/*.test.tsx', '**/testing.ts'],
      rules: { 'react/rules-of-hooks': 'off', 'no-restricted-properties': 'off' },
    },
  ],
});
