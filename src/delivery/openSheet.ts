import { alertError } from '../components/alerts';
import { logError } from '../diagnostics/logError';
import { staticIntl } from '../i18n/staticIntl';
import { networkingStore } from '../stores/networkingStore';

/** iOS doesn't open a sheet while the cover over the screen is still going away. */
const SHEET_DELAY = 500;
const CANCELLED = 'ENSCOCOAERRORDOMAIN3072';

function isCancelled(error: unknown): boolean {
  const failure = error as { error?: { code?: unknown }; code?: unknown } | null;
  return failure?.error?.code === CANCELLED || failure?.code === CANCELLED;
}

/** Opens a share sheet or a print dialog over the uncovered screen. Nobody waits for it. */
export function openSheet(open: () => Promise<unknown>): void {
  networkingStore.setNetworkBlocking(false);
  setTimeout(async () => {
    try {
      await open();
    } catch (error) {
      if (isCancelled(error)) return;
      void logError(error, 'share');
      alertError(error, staticIntl);
    }
  }, SHEET_DELAY);
}
