// Tells many random sync stories: npm run test:sync -- --runs 500 [--seed 1]
import { parseArgs } from 'node:util';
import { installMissing } from './lib/install.mjs';
import { projectNode, start, tool, toolEnv } from './lib/processes.mjs';

const { values } = parseArgs({
  options: {
    runs: { type: 'string', default: '500' },
    seed: { type: 'string', default: '1' },
  },
});
await installMissing();

start(projectNode(), [tool('vitest'), 'run', 'src/backend/sync/random'], {
  env: toolEnv({ SYNC_RUNS: values.runs, SYNC_SEED: values.seed }),
  stdio: 'inherit',
}).once('close', code => {
  process.exitCode = code ?? 1;
});
