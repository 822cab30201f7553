/** The two times that a record carries: of its last edit by the editor's clock, and of its last save by the server's. */
export interface Stamps {
  updated: Date;
  updatedAt?: Date | null;
}

export interface LocalCopy extends Stamps {
  /** The server hasn't confirmed this copy's last edit. */
  isUnpushed: boolean;
  /** That edit was sent, but the answer never came: it may have arrived and been built upon. */
  wasSent?: boolean;
}

export interface ServerCopy extends Stamps {
  updatedAt: Date;
  /** An edit that this device sent itself, though the answer never came. */
  isOwnAttempt?: boolean;
}

/** `rest`: both sides hold the same, or this device knows something newer already. */
export type SyncStep = 'push' | 'pull' | 'rest';

const isSame = (a?: Date | null, b?: Date | null) => a != null && a.getTime() === b?.getTime();

/** What to do about one record. `isFull` rewrites even what looks the same, to mend what isn't. */
export function decide(
  local: LocalCopy | undefined,
  server: ServerCopy | undefined,
  isFull = false,
): SyncStep {
  if (!server) return local ? 'push' : 'rest';
  if (!local) return 'pull';

  const hasSameEdit = isSame(local.updated, server.updated);
  const hasSeenServerCopy = isSame(local.updatedAt, server.updatedAt);
  // A copy without the server's stamp was sent once and never heard back.
  const isEdited = local.isUnpushed || !local.updatedAt;

  if (hasSeenServerCopy) {
    if (!hasSameEdit) return 'push';
    return local.isUnpushed || isFull ? 'pull' : 'rest';
  }
  if (!isEdited) {
    // Clocks differ between devices: the other one's edit counts even if it bears an earlier time.
    return isFull || server.updatedAt > local.updatedAt! ? 'pull' : 'rest';
  }
  if (hasSameEdit) return 'pull';
  // What was typed here since then was typed in its knowledge.
  if (server.isOwnAttempt) return 'push';
  if (local.wasSent) return 'pull';
  // Edited on both sides without knowing of each other: the later edit stays.
  return local.updated > server.updated ? 'push' : 'pull';
}
