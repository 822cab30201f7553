import { defineConfig } from 'vitest/config';
import app from '../../vitest.config.mts';

/** Measurements run one after the other, with the modules as the unit tests see them. */
export default defineConfig({
  define: app.define,
  resolve: app.resolve,
  test: {
    environment: 'node',
    include: ['scripts/bench/**/*.bench.ts'],
    fileParallelism: false,
    disableConsoleIntercept: true,
    testTimeout: 300_000,
    hookTimeout: 300_000,
  },
});
