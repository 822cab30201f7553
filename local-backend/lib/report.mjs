const toCents = amount => Math.round((Number(amount) || 0) * 100);
/** Halves go away from zero; fifteen digits leave out what doubles add: 1.005 is meant as it stands. */
const roundedCents = amount =>
  Math.sign(amount) * Math.round(Number((Math.abs(amount) * 100).toPrecision(15)));
const monthOf = ({ invoiceDate }) => String(invoiceDate ?? '').slice(0, 7);

/** The twelve months of a year as "2026-04"; `firstMonth` 4 is April. */
export function monthsOfYear({ year, firstMonth = 1, today = new Date() }) {
  // The calendar's year is asked for, whose tax year may only start later on.
  const isAhead = new Date(year, firstMonth - 1) > today;
  const firstYear = isAhead && firstMonth > 1 ? year - 1 : year;
  return Array.from({ length: 12 }, (_, index) => {
    const month = firstMonth - 1 + index;
    const number = String((month % 12) + 1).padStart(2, '0');
    return `${firstYear + Math.floor(month / 12)}-${number}`;
  });
}

/** Sums by key: `{name, invoiced, paid, count}` in cents. */
function createSums() {
  const rows = new Map();
  return {
    add(key, { name, invoiced, paid, count = 1 }) {
      const row = rows.get(key) ?? { name, invoiced: 0, paid: 0, count: 0 };
      rows.set(key, {
        name,
        invoiced: row.invoiced + invoiced,
        paid: row.paid + paid,
        count: row.count + count,
      });
    },
    get: key => rows.get(key),
    largestFirst: () =>
      [...rows.values()].sort((a, b) => b.invoiced - a.invoiced || a.name.localeCompare(b.name)),
  };
}

function lineAmount({ quantity, rate, discountType, discountRate }) {
  const gross = roundedCents((quantity ?? 1) * (rate ?? 0));
  const discount = discountRate ?? 0;
  return gross - roundedCents(discountType === 1 ? discount : (gross * discount) / 10_000);
}

/** What the invoices of these months come to, from the figures stored with them. Amounts are cents. */
export function sumUp(invoices, months) {
  const byMonth = createSums();
  const byClient = createSums();
  const byItem = createSums();
  const wanted = invoices
    .filter(invoice => months.includes(monthOf(invoice)))
    // Renamed clients and items go by their latest name.
    .sort((a, b) => String(a.invoiceDate).localeCompare(String(b.invoiceDate)));

  for (const invoice of wanted) {
    const { client, items = [] } = invoice;
    const invoiced = toCents(invoice.total);
    const paid = invoiced - toCents(invoice.balanceDue ?? invoice.total);
    byMonth.add(monthOf(invoice), { name: monthOf(invoice), invoiced, paid });

    const clientName = client?.name || client?.email || '';
    byClient.add(client?.clientRemoteId || clientName.toLowerCase(), {
      name: clientName,
      invoiced,
      paid,
    });

    const paidShare = invoiced === 0 ? 0 : paid / invoiced;
    for (const item of items) {
      const name = String(item.code || item.description || '').trim();
      const amount = lineAmount(item);
      byItem.add(name.toLowerCase(), {
        name,
        invoiced: amount,
        paid: Math.round(amount * paidShare),
        count: item.quantity ?? 1,
      });
    }
  }
  return {
    paid: months.map(
      month => byMonth.get(month) ?? { name: month, invoiced: 0, paid: 0, count: 0 },
    ),
    clients: byClient.largestFirst(),
    items: byItem.largestFirst(),
  };
}
