// `npm run bench [name]` prints how long the things take that users wait for. It judges nothing.
import { installMissing } from '../lib/install.mjs';
import { projectNode, start, tool } from '../lib/processes.mjs';

await installMissing();
const config = 'scripts/bench/vitest.config.mjs';
start(
  projectNode(),
  [tool('vitest'), 'run', '--config', config, '--reporter=dot', ...process.argv.slice(2)],
  { stdio: 'inherit' },
).once('close', code => {
  process.exitCode = code ?? 1;
});
