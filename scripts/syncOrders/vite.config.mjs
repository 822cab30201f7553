import { fileURLToPath } from 'node:url';
import base from '../../vitest.config.mts';

const { test: _test, ...rest } = base;
const EMPTY = '\0empty';

/** What only a screen needs, and the engine in the browser. */
const withoutNative = {
  name: 'without-native',
  enforce: 'pre',
  resolveId: (source, from) =>
    /\.png$|^react-native\/|^expo-|assets-registry/.test(source) ||
    (source === './storage' && from?.includes('database'))
      ? EMPTY
      : null,
  load: id => (id === EMPTY ? 'export default {}' : null),
};

export default {
  ...rest,
  configFile: false,
  root: fileURLToPath(new URL('../..', import.meta.url)),
  logLevel: 'error',
  publicDir: false,
  plugins: [...rest.plugins, withoutNative],
  ssr: { noExternal: true, external: ['@sqlite.org/sqlite-wasm'] },
  build: {
    ssr: fileURLToPath(new URL('explore.ts', import.meta.url)),
    outDir: 'node_modules/.cache/syncOrders',
    emptyOutDir: true,
    minify: false,
    target: 'node22',
    rolldownOptions: { shimMissingExports: true, output: { entryFileNames: 'explore.mjs' } },
  },
};
