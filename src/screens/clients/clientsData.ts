import { bigAmount } from '../../domain/decimal';
import type { Documents } from '../../models/documents/queries';

export interface InvoiceInfo {
  count: number;
  total: number;
}

export const notBilled: InvoiceInfo = { count: 0, total: 0 };

/** What each client was billed, by its `remoteId`. Reads two columns, not the invoices themselves. */
export const sumInvoicesByClient = (invoices: Documents): ReadonlyMap<string, InvoiceInfo> =>
  new Map(
    invoices.groupedBy('clientRemoteId', ['total']).map(({ value, count, sums }) => [
      String(value),
      // The sum of many amounts is a hair off, which must not decide how it is rounded.
      { count, total: bigAmount(sums.total.toFixed(5)).toNumber() },
    ]),
  );
