import { getMinimumAppVersion } from '../backend/endpoints';
import {
  checkErrorMessageIncludes,
  isNetworkError,
  isRequestTimedOutError,
} from '../backend/errors';
import { downloadFileWithPerformanceTracking } from '../backend/transfers';
import { ARRIVAL_CALL, COVERED_CALL, whileThingsArrive } from '../backend/withTimeout';
import { dateToString } from '../domain/dateTexts';
import type { RClient } from '../models/database';
import { files } from '../platform/files';
import type { Folder } from '../platform/files.types';
import { uuid } from '../platform/uuid';
import { documentToSend } from './documentToSend';
import {
  type DownloadParams,
  type ExpenseExport,
  getClientStatementPdfParams,
  getExpenseCsvParams,
  getInvoiceCsvParams,
  getInvoicePdfParams,
} from './downloadParams';

const PDF_ERROR = 'Error downloading PDF';
const CSV_ERROR = 'Error exporting CSV';

const isTransferTimedOut = (error: unknown) =>
  checkErrorMessageIncludes(error, 'The transfer timed out');

/** Fails where the line is dead, in words that tell so. Whatever answers, and however, the line is there. */
const askForAnswer = () =>
  getMinimumAppVersion(ARRIVAL_CALL).catch(error => {
    if (isNetworkError(error) || isRequestTimedOutError(error)) throw error;
  });

/**
 * Gives a backend that draws a long document its time, but a dead line no more than any other call for which the screen
 * is covered: from both nothing comes, so that the backend is asked meanwhile.
 */
async function fetchFile(request: DownloadParams & { filePath: string }) {
  const asking = setInterval(() => void askForAnswer().catch(() => undefined), ARRIVAL_CALL);
  const fetched = downloadFileWithPerformanceTracking(request).catch(async error => {
    if (!isTransferTimedOut(error)) await askForAnswer();
    throw error;
  });
  try {
    return await whileThingsArrive(fetched, COVERED_CALL);
  } finally {
    clearInterval(asking);
  }
}

/** By file: a download that was called off may end after the next one, whose file a share sheet holds by then. */
const lastDownloads = new Map<string, string>();

async function download(folder: Folder, name: string, params: DownloadParams, refusal: string) {
  const filePath = files.pathIn(folder, name);
  const arriving = files.pathIn(folder, uuid());
  lastDownloads.set(filePath, arriving);
  try {
    const { status } = await fetchFile({ ...params, filePath: arriving }).catch(error => {
      throw isTransferTimedOut(error) ? new Error(refusal) : error;
    });
    if (status !== 200) throw new Error(refusal);
    if (lastDownloads.get(filePath) === arriving) await files.copy(arriving, filePath);
    return filePath;
  } finally {
    files.remove(arriving).catch(() => undefined);
  }
}

/** Phones take no longer names. */
const MOST_BYTES = 255;

/** As iPhones write it: with accents as characters of their own. */
const bytesOf = (text: string) =>
  [...text.normalize('NFD')].reduce((sum, character) => {
    const code = character.codePointAt(0)!;
    return sum + (code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4);
  }, 0);

/** A file name with as much of the text as there is room for before its end. */
function nameOfFile(text: string, end: string): string {
  let room = MOST_BYTES - bytesOf(end);
  let start = '';
  // A letter stays together with the marks on it, without which Thai is hard to read.
  for (const [letter] of text.matchAll(/.\p{M}*/gsu)) {
    room -= bytesOf(letter);
    if (room < 0) break;
    start += letter;
  }
  return start + end;
}

/** A document's number as a file name. Numbers made elsewhere may hold anything, also "../". */
export const documentFileName = (invoiceNo: string): string =>
  // oxlint-disable-next-line no-control-regex
  invoiceNo.replace(/[/\\\u0000-\u001f\u007f]/g, '-').replace(/^\.+/, '') || 'document';

// oxlint-disable-next-line no-control-regex
const unwanted = /[!"`'#%&,:;<>=@{}~$()*+/\\?^|\u0000-\u001f]/g;

export const formatFilename = (text: string): string =>
  text.trim().replace(/ +/g, '-').replace(unwanted, '');

export async function downloadInvoicePdf(remoteId: string): Promise<string> {
  const document = documentToSend(remoteId);
  const { timeZone } = Intl.DateTimeFormat().resolvedOptions();
  const params = await getInvoicePdfParams(remoteId, document.updated.getTime(), timeZone);
  const name = nameOfFile(documentFileName(document.invoiceNo ?? ''), '.pdf');
  return download('pdfs', name, params, PDF_ERROR);
}

export async function downloadInvoiceCsv(): Promise<string> {
  const name = `invoices-${dateToString(new Date(), 'yyyyMMdd-hhmmss')}.csv`;
  return download('csvs', name, await getInvoiceCsvParams(), CSV_ERROR);
}

export async function downloadExpenseCsv(options: ExpenseExport): Promise<string> {
  const name = `expenses-${options.startDate}--${options.endDate}.csv`;
  return download('csvs', name, await getExpenseCsvParams(options), CSV_ERROR);
}

export const statementFileName = (
  client: string | null | undefined,
  type: string,
  startDate: string,
  endDate: string,
): string => nameOfFile(formatFilename(client ?? ''), `_${type}_[${startDate}]-[${endDate}].pdf`);

export async function downloadClientStatementPdf(
  sessionToken: string,
  client: Pick<RClient, 'remoteId' | 'billingName'>,
  startDate: string,
  endDate: string,
  type: string,
): Promise<string> {
  const params = await getClientStatementPdfParams(
    sessionToken,
    client.remoteId,
    startDate,
    endDate,
    type,
  );
  const name = statementFileName(client.billingName, type, startDate, endDate);
  return download('pdfs', name, params, PDF_ERROR);
}
