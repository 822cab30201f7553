import { getHeaders } from '../backend/invoke';
import { Env } from '../config/env';
import { getUriWithParams } from '../config/urls';

/** An address to fetch, and the headers that go with it. */
export interface DownloadParams {
  uri: string;
  headers: Record<string, string>;
}

const apiBase = () => `${(Env.IS_TESTING && Env.DIRECT_API_URL) || Env.API_URL}/api/v3/app/`;

const withHeaders = async (uri: string): Promise<DownloadParams> => ({
  uri,
  headers: await getHeaders(),
});

export const getInvoicePdfParams = (remoteId: string, updated: number, timeZone: string) =>
  withHeaders(
    getUriWithParams(`${apiBase()}invoice/${encodeURIComponent(remoteId)}.pdf?`, {
      updated,
      timeZone,
    }),
  );

export const getInvoiceCsvParams = () => withHeaders(`${apiBase()}invoice-export.csv`);

export interface ExpenseExport {
  startDate: string;
  endDate: string;
  includeImages?: boolean;
}

export const getExpenseCsvParams = ({ startDate, endDate, includeImages }: ExpenseExport) =>
  withHeaders(
    getUriWithParams(`${apiBase()}expense-export.csv?`, {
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
