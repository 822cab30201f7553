// Bundles the document renderer for Node: local-backend/dist/documentPages.mjs.
// The local backend makes its PDFs and public pages with the very pages of the app.
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'vite';

const root = path.join(import.meta.dirname, '..');

export const documentPagesModule = path.join(root, 'local-backend/dist/documentPages.mjs');

export const buildRenderer = () =>
  build({
    root,
    configFile: false,
    logLevel: 'warn',
    define: { __DEV__: 'false', 'process.env.NODE_ENV': '"production"' },
    resolve: { extensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.mjs', '.js', '.json'] },
    ssr: { noExternal: true },
    build: {
      ssr: path.join(root, 'scripts/lib/documentPages.ts'),
      outDir: path.dirname(documentPagesModule),
      emptyOutDir: false,
      target: 'node20',
      rolldownOptions: {
        output: { entryFileNames: path.basename(documentPagesModule), codeSplitting: false },
      },
    },
  });

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildRenderer();
