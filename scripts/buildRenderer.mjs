// Bundles the document renderer for Node.
// The local backend makes its PDFs and public pages with the very pages of the app.
import path from 'node:path';
import { build } from 'vite';

const root = path.join(import.meta.dirname, '..');

/** Writes `documentPages.mjs` into the folder. */
export const buildRenderer = folder =>
  build({
    root,
    configFile: false,
    logLevel: 'warn',
    // Tests call this too, and their environment would ask for React's development build.
    mode: 'production',
    oxc: { jsx: { runtime: 'automatic', development: false } },
    define: { __DEV__: 'false', 'process.env.NODE_ENV': '"production"' },
    resolve: {
      extensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.mjs', '.js', '.json'],
      // The public entry also loads the streaming renderer, whose message channel keeps Node from ending.
      alias: {
        'react-dom/server.browser': path.join(
          root,
          'node_modules/react-dom/cjs/react-dom-server-legacy.browser.production.js',
        ),
      },
    },
    ssr: { noExternal: true },
    build: {
      ssr: path.join(root, 'scripts/lib/documentPages.ts'),
      outDir: folder,
      emptyOutDir: false,
      target: 'node20',
      rolldownOptions: {
        output: { entryFileNames: 'documentPages.mjs', codeSplitting: false },
      },
    },
  });
