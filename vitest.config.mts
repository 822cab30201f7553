import { readFileSync } from 'node:fs';
import { defineConfig } from 'vitest/config';
import packageJson from './package.json' with { type: 'json' };

const extensions = [
  '.web.tsx',
  '.web.ts',
  '.web.mjs',
  '.web.js',
  '.tsx',
  '.ts',
  '.mjs',
  '.js',
  '.json',
];

// Packages that only make sense inside a bundled app, or that need no bundling.
const notPrebundled = new Set([
  'expo',
  'expo-asset',
  'expo-font',
  'expo-constants',
  'expo-status-bar',
  'react-native',
  'events',
  '@expo/metro-runtime',
  'react-native-pager-view',
  'react-native-webview',
  'react-native-screens',
  '@sqlite.org/sqlite-wasm',
  '@react-native-community/datetimepicker',
  'expo-sqlite',
  'expo-screen-orientation',
  'expo-store-review',
  'expo-intent-launcher',
  'react-native-share',
]);

const emptyModule = '\0empty-module';
const nativeOnlyStub = {
  name: 'native-only-stub',
  resolveId: {
    order: 'pre' as const,
    handler(source: string) {
      return /\.png$|^react-native\/|assets-registry/.test(source) ? emptyModule : null;
    },
  },
  load(id: string) {
    return id === emptyModule ? 'module.exports = {};' : null;
  },
};

/** Stands for the address that browsers fetch such a file from. */
const textFiles = {
  name: 'text-files',
  enforce: 'pre' as const,
  load(id: string) {
    if (!id.endsWith('.txt')) return null;
    const content = readFileSync(id, 'base64');
    return `export default 'data:text/plain;base64,${content}';`;
  },
};

export default defineConfig({
  plugins: [textFiles],
  // Thousands of exports per language list take minutes.
  json: { namedExports: false, stringify: true },
  define: { __DEV__: 'false', 'process.env.EXPO_OS': '"web"' },
  resolve: {
    extensions,
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      // Its CommonJS form hides the named exports behind the default one.
      { find: /^react-native-svg$/, replacement: 'react-native-svg/lib/module/index.js' },
    ],
  },
  test: {
    // What hangs ends all the same; a busy machine may take ten times as long as an idle one.
    testTimeout: 240_000,
    hookTimeout: 240_000,
    expect: { poll: { timeout: 60_000 } },
    projects: [
      {
        extends: true,
        test: {
          name: 'logic',
          environment: 'node',
          include: ['src/**/*.test.ts', 'scripts/**/*.test.ts'],
          exclude: ['**/*.integration.test.ts'],
          setupFiles: ['./scripts/testing/patience.ts'],
        },
      },
      {
        extends: true,
        test: {
          name: 'integration',
          environment: 'node',
          include: ['{src,local-backend}/**/*.integration.test.ts'],
          exclude: ['**/node_modules/**'],
          globalSetup: './scripts/testing/sharedBackend.ts',
          setupFiles: ['./scripts/testing/patience.ts'],
        },
      },
      {
        extends: true,
        test: {
          name: 'ui',
          environment: 'happy-dom',
          include: ['src/**/*.test.tsx'],
          setupFiles: ['./scripts/testing/patience.ts', './src/platform/testing/uiSetup.ts'],
          deps: {
            optimizer: {
              client: {
                enabled: true,
                include: [
                  ...Object.keys(packageJson.dependencies).filter(name => !notPrebundled.has(name)),
                  'react/jsx-runtime',
                  'react/jsx-dev-runtime',
                  'react-dom/client',
                  'react-dom/server.browser',
                  '@testing-library/react',
                  '@testing-library/user-event',
                ],
                rolldownOptions: {
                  shimMissingExports: true,
                  moduleTypes: { '.js': 'jsx' },
                  plugins: [nativeOnlyStub],
                  resolve: { extensions, mainFields: ['browser', 'module', 'main'] },
                },
              },
            },
          },
        },
      },
    ],
  },
});
