import { downloadBase } from '../backend/endpoints';
import { getHeaders } from '../backend/invoke';
import { Env } from '../config/env';
import { getUriWithParams } from '../config/urls';

/** An address to fetch, and the headers that go with it. */
export interface DownloadParams {
  uri: string;
  headers: Record<string, string>;
}

const withHeaders = async (uri: string): Promise<DownloadParams> => ({
  uri,
  headers: await getHeaders(),
});

export const getInvoicePdfParams = (remoteId: string, updated: number, timeZone: string) =>
  withHeaders(
    getUriWithParams(`${downloadBase()}invoice/${encodeURIComponent(remoteId)}.pdf?`, {
      updated,
      timeZone,
    }),
  );

export const getInvoiceCsvParams = () => withHeaders(`${downloadBase()}invoice-export.csv`);

export interface ExpenseExport {
  startDate: string;
  endDate: string;
  includeImages?: boolean;
}

export const getExpenseCsvParams = ({ startDate, endDate, includeImages }: ExpenseExport) =>
  withHeaders(
    getUriWithParams(`${downloadBase()}expense-export.csv?`, {
      startDate,
      endDate,
      ...(includeImages && { includeImages: 1 }),
    }),
  );

export const getClientStatementPdfParams = (
  sessionToken: string,
  clientRemoteId: string,
  startDate: string,
  endDate: string,
  type: string,
) =>
  withHeaders(
    getUriWithParams(`${Env.APP_URL}/clients/statement.pdf?`, {
      sessionToken,
      clientRemoteId,
      startDate,
      endDate,
      type,
    }),
  );
