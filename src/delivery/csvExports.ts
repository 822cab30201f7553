import { trackEvent } from '../diagnostics/trackEvent';
import { getOS } from '../platform/platformHelpers';
import { shareFile } from '../platform/shareFile';
import { networkingStore } from '../stores/networkingStore';
import type { ExpenseExport } from './downloadParams';
import { reportExportFailure, syncForExport } from './exportAction';
import { downloadExpenseCsv, downloadInvoiceCsv } from './fileTransfer';
import { openSheet } from './openSheet';

interface CsvExport {
  download: () => Promise<string>;
  subject: string;
  meta: object;
}

/** The backend writes the spreadsheet, so what is new here has to be there first. */
async function exportCsv({ download, subject, meta }: CsvExport): Promise<void> {
  networkingStore.setNetworkBlocking(true);
  try {
    await syncForExport();
    const url = await download();
    openSheet(async () => {
      await shareFile({ url, type: 'text/csv', subject, message: subject });
      void trackEvent({ name: 'csv-export', meta: { platform: getOS(), ...meta } });
    });
  } catch (error) {
    reportExportFailure(error);
  } finally {
    networkingStore.setNetworkBlocking(false);
  }
}

export const exportInvoicesToCsv = (): Promise<void> =>
  exportCsv({
    download: downloadInvoiceCsv,
    subject: 'invoice-export.csv',
    meta: { type: 'invoice' },
  });

export const exportExpensesToCsv = (filter: ExpenseExport): Promise<void> =>
  exportCsv({
    download: () => downloadExpenseCsv(filter),
    subject: 'expense-export.csv',
    meta: {
      type: 'expense',
      'from-date': filter.startDate,
      'to-date': filter.endDate,
      'include-images': Boolean(filter.includeImages),
    },
  });
