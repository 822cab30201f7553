import { trackEvent } from '../diagnostics/trackEvent';
import { getOS } from '../platform/platformHelpers';
import { shareFile } from '../platform/shareFile';
import type { ExpenseExport } from './downloadParams';
import { fetchCovered, syncForExport } from './exportAction';
import { downloadExpenseCsv, downloadInvoiceCsv } from './fileTransfer';
import { openSheet } from './openSheet';

interface CsvExport {
  download: () => Promise<string>;
  subject: string;
  meta: object;
}

/** The backend writes the spreadsheet, so what is new here has to be there first. */
async function exportCsv({ download, subject, meta }: CsvExport): Promise<void> {
  await fetchCovered(async isWanted => {
    await syncForExport();
    if (!isWanted()) return;
    const url = await download();
    if (!isWanted()) return;
    openSheet(async () => {
      await shareFile({ url, type: 'text/csv', subject, message: subject });
      void trackEvent({ name: 'csv-export', meta: { platform: getOS(), ...meta } });
    });
  });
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
