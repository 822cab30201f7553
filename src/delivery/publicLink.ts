import { getInvoiceIdByRemoteId } from '../backend/endpoints';
import { Env } from '../config/env';
import { trackEvent } from '../diagnostics/trackEvent';
import type { RInvoice } from '../models/database';
import { newBrowserPage } from '../platform/browserPage';
import { exportAction, reportExportFailure } from './exportAction';
import { aboutDocument } from './exportActions';

/** The page on which a client sees the document. `id` is the backend's own. */
export const getPublicInvoiceUrl = (id: string): string =>
  `${Env.APP_URL}/v/${encodeURIComponent(id)}`;

/** Done once the browser was asked to open the page. */
export async function openPublicInvoiceUrl(
  { remoteId }: Pick<RInvoice, 'remoteId'>,
  page = newBrowserPage(),
): Promise<void> {
  try {
    const id = await getInvoiceIdByRemoteId(remoteId);
    page.open(getPublicInvoiceUrl(String(id))).catch(reportExportFailure);
  } catch (error) {
    page.abandon();
    throw error;
  }
}

export async function exportGetLink(invoice: RInvoice): Promise<void> {
  const page = newBrowserPage();
  await exportAction({
    name: 'get-link',
    invoice,
    async exportActionFunction() {
      void trackEvent({ name: 'invoice-get-link', meta: aboutDocument(invoice) });
      await openPublicInvoiceUrl(invoice, page);
    },
  });
  page.abandon();
}
