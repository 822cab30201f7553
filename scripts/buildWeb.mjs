// `npm run build:web [folder]` makes the folder that a web server hands out; by default dist-web.
import path from 'node:path';
import { compressWeb, exportWeb } from './lib/exportWeb.mjs';
import { installMissing } from './lib/install.mjs';
import { root } from './lib/processes.mjs';

await installMissing();
const folder = path.resolve(root, process.argv[2] ?? 'dist-web');
const port = process.env.FENNIMAR_BACKEND_PORT;
const { code, output } = await exportWeb(
  folder,
  port ? { EXPO_PUBLIC_LOCAL_BACKEND_URL: `http://127.0.0.1:${port}` } : {},
);
if (code === 0) await compressWeb(folder);
console.log(code === 0 ? `The app is in ${folder}` : output);
process.exitCode = code;
