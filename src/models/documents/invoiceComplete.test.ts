/*
 * Checks that completing documents sends one event for the first and one for the second, even when
 * calls overlap. The SDK's logEvent is replaced by a function that collects names, so the
 * expectations see them as they reach the SDK, with underscores.
 */
import { beforeEach, expect, it } from 'vitest';
import type { RInvoice } from '../database';
import { openTestDatabase } from '../database/testing';
import { analyticsSdk } from '../../platform/analyticsSdk';
import { createAnalytics } from '../../diagnostics/analytics';
import { tryLoggingInvoiceComplete } from './invoiceComplete';

/**
 * Emptied through its length, because the collecting function holds on to this same array.
 */
const sent: string[] = [];
beforeEach(() => {
  openTestDatabase();
  sent.length = 0;
  analyticsSdk.connect({ ...analyticsSdk.current, logEvent: name => void sent.push(name) });
  createAnalytics();
});

const complete = (invoiceNo: string, docType = 0) =>
  ({
    invoiceNo,
    docType,
    client: { remoteId: 'c', name: 'Anna' },
    items: [{ remoteId: 'i' }],
  }) as unknown as RInvoice;

it('reports the first and the second complete document of an account, each once', async () => {
  await tryLoggingInvoiceComplete({ ...complete('INV0001'), items: [] });
  expect(sent).toEqual([]);

  // Two quick edits of the same document, an estimate too.
  await Promise.all([
    tryLoggingInvoiceComplete(complete('EST0001', 1)),
    tryLoggingInvoiceComplete(complete('EST0001', 1)),
  ]);
  expect(sent).toEqual(['invoice_complete']);

  // All three calls start before any is awaited. The first INV0002 differs from the recorded
  // EST0001 and is reported; the other two already find the marker set.
  await Promise.all(
    ['INV0002', 'INV0002', 'INV0003'].map(no => tryLoggingInvoiceComplete(complete(no))),
  );
  expect(sent).toEqual(['invoice_complete', 'invoice_complete2']);
});
