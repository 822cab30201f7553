// `npm run backend` starts the local backend alone; local-backend/README.md tells its settings.
import path from 'node:path';
import { installMissing } from './lib/install.mjs';
import { projectNode, root, start } from './lib/processes.mjs';

await installMissing();
const server = path.join(root, 'local-backend/server.mjs');
start(projectNode(), [server], { stdio: 'inherit' }).once('close', code => {
  process.exitCode = code ?? 1;
});
