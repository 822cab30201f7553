import Parse from 'parse/node';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { startTestBackend, type TestBackend } from './testing.mjs';

let backend: TestBackend;

beforeAll(async () => {
  backend = await startTestBackend();
  Parse.initialize('fennimar-local');
  Parse.serverURL = `${backend.url}/parse`;
});
afterAll(() => backend.stop());

const save = (sessionToken: string, className: string, fields: Record<string, unknown>) =>
  new Parse.Object(className).save(
    { remoteId: crypto.randomUUID(), deleted: false, ...fields },
    { sessionToken },
  );
const anInvoice = (session: string, invoiceDate: string, fields: Record<string, unknown> = {}) =>
  save(session, 'Invoice', {
    docType: 0,
    invoiceDate,
    total: 100.1,
    balanceDue: 100.1,
    client: { name: 'Ada' },
    items: [{ code: 'Door', quantity: 2, rate: 50.05 }],
    ...fields,
  });

async function report(sessionToken: string, params: Record<string, string> = {}) {
  const query = new URLSearchParams({ sessionToken, useTaxYear: 'false', year: '2025', ...params });
  const reply = await fetch(`${backend.url}/api/v3/app/report?${query}`);
  const text = await reply.text();
  const rows = [...text.matchAll(/<tr><td>.*?<\/tr>/gs)].map(([row]) =>
    [...row.matchAll(/<td>(.*?)<\/td>/gs)].map(([, cell]) => cell).join(' | '),
  );
  return { reply, text, rows };
}

it("adds up the year's invoices by month, client and item, to the cent", async () => {
  const session = await backend.newGuest();
  await anInvoice(session, '2025-01-31', { balanceDue: 0 });
  await anInvoice(session, '2025-12-31', { balanceDue: 50.05, client: { name: 'Tom <b>' } });
  // None of these counts.
  await anInvoice(session, '2024-12-31');
  await anInvoice(session, '2025-05-01', { docType: 1 });
  await anInvoice(session, '2025-05-01', { deleted: true });
  await anInvoice(await backend.newGuest(), '2025-05-01');

  const { rows, text } = await report(session);
  expect(rows).toEqual(
    expect.arrayContaining([
      'Jan 2025 | 1 | $100.10 | $100.10',
      'May 2025 | 0 | $0.00 | $0.00',
      'Dec 2025 | 1 | $100.10 | $50.05',
      'Ada | 1 | $100.10 | $100.10',
      'Tom &lt;b&gt; | 1 | $100.10 | $50.05',
      'Door | 4 | $200.20 | $150.15',
    ]),
  );
  expect(rows.filter(row => row === 'Total | 2 | $200.20 | $150.15')).toHaveLength(2);
  expect(text).not.toContain(session);
});

it.each([
  ['JPY', '¥100.10'],
  ['KWD', 'KWD\u00a0100.10'],
])('shows %s with two decimals, as the app does', async (valStr, amount) => {
  const session = await backend.newGuest();
  await save(session, 'Setting', { remoteId: 'locale.currency-code', type: 'str', valStr });
  await anInvoice(session, '2025-01-31');
  expect((await report(session)).rows[0]).toBe(
    `Jan 2025 | 1 | ${amount} | ${amount.replace('100.10', '0.00')}`,
  );
});

it('follows the tax year of the account', async () => {
  const session = await backend.newGuest();
  const name = 'locale.tax-year-start-month';
  await save(session, 'Setting', { remoteId: name, type: 'num', valNum: 4 });
  await anInvoice(session, '2025-03-31');
  await anInvoice(session, '2026-03-31', { total: 7, balanceDue: 7 });
  const { rows } = await report(session, { useTaxYear: 'true' });
  expect(rows[0]).toContain('Apr 2025');
  expect(rows[11]).toBe('Mar 2026 | 1 | $7.00 | $0.00');
  // Next year's hasn't begun.
  const { text } = await report(session, { useTaxYear: 'true', year: '2999' });
  expect(text).toContain('Apr 2998 – Mar 2999');
});

it('shows nothing without a valid session', async () => {
  const { reply, rows } = await report('r:gone');
  expect([reply.status, rows]).toEqual([403, []]);
});
