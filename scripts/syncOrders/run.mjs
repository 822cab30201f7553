// Goes through all orders of a few steps of the sync: npm run test:orders -- --depth 5. README.md here tells more.
import path from 'node:path';
import { installMissing } from '../lib/install.mjs';
import { projectNode, root, run, start, tool } from '../lib/processes.mjs';

await installMissing();
const config = path.join(import.meta.dirname, 'vite.config.mjs');
const built = await run(projectNode(), [tool('vite'), 'build', '--config', config]);
if (built.code !== 0) {
  console.error(built.output);
  process.exit(1);
}
const program = path.join(root, 'node_modules/.cache/syncOrders/explore.mjs');
start(projectNode(), [program, ...process.argv.slice(2)], { stdio: 'inherit' }).once(
  'close',
  code => {
    process.exitCode = code ?? 1;
  },
);
