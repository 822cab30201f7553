import { detailsWithoutTokens } from '../../diagnostics/redact';
import { deleteRealmDebug, lte, RDebugLog, realmDebug } from '../../models/database';

const MAX_BUFFERED = 1000;
const KEPT_FOR = 7 * 24 * 60 * 60 * 1000;

let buffer: RDebugLog[] = [];

/** Adds a line to the trail of what the app did around syncing. It only leaves the device in a dump. */
export async function debugLog(message: string, meta: object = {}): Promise<void> {
  if (buffer.length >= MAX_BUFFERED) await flushDebugLog();
  const text = JSON.stringify(detailsWithoutTokens(meta));
  buffer.push({ timestamp: Date.now(), message, meta: text });
}

export async function flushDebugLog(): Promise<void> {
  if (buffer.length === 0) return;
  realmDebug().write(writer => {
    for (const line of buffer) writer.upsert(RDebugLog, line);
  });
  buffer = [];
}

export async function rotateDebugLogs(): Promise<void> {
  const old = realmDebug()
    .all(RDebugLog)
    .filtered(lte('timestamp', Date.now() - KEPT_FOR));
  realmDebug().write(writer => writer.remove(old));
}

/** The trail of one account must not end up in the next one's dump. */
export async function forgetDebugLog(): Promise<void> {
  buffer = [];
  await deleteRealmDebug();
}
