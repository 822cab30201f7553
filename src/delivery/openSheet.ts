import { alertError, showAlert } from '../components/alerts';
import { logError } from '../diagnostics/logError';
import { appMessages } from '../i18n/messages';
import { staticIntl } from '../i18n/staticIntl';
import { TapNeededError } from '../platform/TapNeededError';
import { networkingStore } from '../stores/networkingStore';

/** iOS doesn't open a sheet while the cover over the screen is still going away. */
const SHEET_DELAY = 500;
const CANCELLED = 'ENSCOCOAERRORDOMAIN3072';

function isCancelled(error: unknown): boolean {
  const failure = error as { error?: { code?: unknown }; code?: unknown } | null;
  return failure?.error?.code === CANCELLED || failure?.code === CANCELLED;
}

const askForTap = (fileName: string, open: () => Promise<unknown>) =>
  showAlert({
    title: fileName,
    buttons: [
      { text: staticIntl.formatMessage(appMessages.cancel), style: 'cancel' },
      { text: staticIntl.formatMessage(appMessages.continue), onPress: () => openSheet(open) },
    ],
  });

/** Opens a share sheet or a print dialog over the uncovered screen. Nobody waits for it. */
export function openSheet(open: () => Promise<unknown>): void {
  networkingStore.setNetworkBlocking(false);
  setTimeout(async () => {
    try {
      await open();
    } catch (error) {
      if (isCancelled(error)) return;
      if (error instanceof TapNeededError) return askForTap(error.fileName, open);
      void logError(error, 'share');
      alertError(error, staticIntl);
    }
  }, SHEET_DELAY);
}
