import type { Stamps } from '../../models/merging/stamps';

export interface LocalCopy extends Stamps {
  /** The server hasn't confirmed this copy's last edit. */
  isUnpushed: boolean;
}

/** `rest`: this device knows something newer already. */
export type SyncStep = 'push' | 'pull' | 'rest';

/** What to do about a record when the server's copy comes in. `isFull` takes even what looks older. */
export function decide(
  local: LocalCopy | undefined,
  server: { updatedAt: Date },
  isFull = false,
): SyncStep {
  // An edit is weighed when it is sent, against the server's copy of that moment.
  if (local?.isUnpushed) return 'push';
  // The stamp of our own last save says nothing of what clients did between our look and that save.
  return isFull || !local?.updatedAt || server.updatedAt >= local.updatedAt ? 'pull' : 'rest';
}
