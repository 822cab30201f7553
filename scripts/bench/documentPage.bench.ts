import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { pathToFileURL } from 'node:url';
import { afterAll, beforeAll, it } from 'vitest';
import type * as documentPages from '../lib/documentPages';
import { buildRenderer } from '../buildRenderer.mjs';
import { measure } from './measure';

// As users run it: the development build of React is several times slower.
const folder = mkdtempSync(path.join(tmpdir(), 'fennimar-bench-'));
let renderer: typeof documentPages;

beforeAll(async () => {
  await buildRenderer(folder);
  renderer = await import(pathToFileURL(path.join(folder, 'documentPages.mjs')).href);
});
afterAll(() => rmSync(folder, { recursive: true, force: true }));

it('draws long documents', async () => {
  const items = Array.from({ length: 200 }, (_, index) => ({
    remoteId: String(index),
    code: `Line ${index}`,
    description: index % 3 ? '' : 'With a few words on what was done',
    quantity: 1 + (index % 4),
    rate: 12.5 + index,
    taxable: true,
    taxRate: 19,
  }));
  const invoice = renderer.getUniversalInvoice({
    invoice: { docType: 0, invoiceNo: 'INV1', items, setting: { taxType: 1 } },
    settings: {},
  });
  await measure('document of 200 lines as a page', 100, () =>
    renderer.drawDocumentPage({ invoice, locale: 'en-US' }),
  );
});
