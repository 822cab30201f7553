import { Big, bigAmount } from '../../domain/decimal';
import type { Documents } from '../../models/documents/queries';

export interface InvoiceInfo {
  count: number;
  total: number;
}

export const notBilled: InvoiceInfo = { count: 0, total: 0 };

/** Amounts are added up as whole numbers of these: exact, and much faster than decimals over many invoices. */
const unitsPerOne = 100_000;

/** What each client was billed, by its `remoteId`. Reads two columns, not the invoices themselves. */
export function sumInvoicesByClient(invoices: Documents): ReadonlyMap<string, InvoiceInfo> {
  const sums = new Map<string, InvoiceInfo>();
  const totals = invoices.valuesOf('total') as readonly (number | null)[];
  (invoices.valuesOf('clientRemoteId') as readonly string[]).forEach((id, index) => {
    const units = Math.round((totals[index] ?? 0) * unitsPerOne);
    const sum = sums.get(id);
    if (sum) {
      sum.count += 1;
      sum.total += units;
    } else sums.set(id, { count: 1, total: units });
  });
  for (const sum of sums.values()) {
    sum.total = bigAmount(new Big(sum.total).div(unitsPerOne)).toNumber();
  }
  return sums;
}
