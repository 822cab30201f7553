import { Big, bigAmount } from '../../i18n/constants/decimal';
import type { Documents } from '../../models/documents/queries';

export interface InvoiceInfo {
  count: number;
  total: number;
}

export const notBilled: InvoiceInfo = { count: 0, total: 0 };

/** What each client was billed, by its `remoteId`. Reads two columns, not the invoices themselves. */
export function sumInvoicesByClient(invoices: Documents): ReadonlyMap<string, InvoiceInfo> {
  const sums = new Map<string, { count: number; total: Big }>();
  const totals = invoices.valuesOf('total');
  invoices.valuesOf('clientRemoteId').forEach((id, index) => {
    const sum = sums.get(id as string);
    const total = new Big(totals[index] ?? 0);
    if (sum) {
      sum.count += 1;
      sum.total = sum.total.plus(total);
    } else sums.set(id as string, { count: 1, total });
  });
  return new Map(
    Array.from(sums, ([id, { count, total }]) => [
      id,
      { count, total: bigAmount(total).toNumber() },
    ]),
  );
}
