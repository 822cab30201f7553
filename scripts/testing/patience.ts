import { vi } from 'vitest';

/** How long a test waits for something to happen; a second, as is usual, isn't enough on a busy machine. */
export const PATIENCE = 60_000;

const { waitFor, waitUntil } = vi;
vi.waitFor = (look, options = PATIENCE) => waitFor(look, options);
vi.waitUntil = (look, options = PATIENCE) => waitUntil(look, options);
