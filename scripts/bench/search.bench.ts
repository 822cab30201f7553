import { describe, it } from 'vitest';
import { getFilteredClients } from '../../src/models/clients';
import { contains, RClient, RInvoice, realm } from '../../src/models/database';
import { getInvoicesWithItem, getOutstandingInvoices } from '../../src/models/documents/queries';
import { engines, openFilled } from './engines';
import { generateData } from '../lib/generateData';
import { measure } from './measure';

const data = generateData();

describe.each(engines)('%s', (engine, storage) => {
  it('answers while the user types', async () => {
    await openFilled(storage, data);
    let letters = 0;
    /** One more letter each time, after an edit, so that no earlier answer serves again. */
    const typed = (word: string) => {
      const updated = new Date(letters);
      const [{ remoteId: client }, { remoteId: document }] = [data.clients[0]!, data.documents[0]!];
      realm().write(writer => {
        writer.upsert(RClient, { remoteId: client, updated });
        writer.upsert(RInvoice, { remoteId: document, updated });
      });
      return word.slice(0, 1 + (letters++ % word.length));
    };
    await measure(`${engine}: client search`, 16, () => getFilteredClients(typed('Patel'), 50));
    await measure(`${engine}: documents by client`, 16, () =>
      getOutstandingInvoices()
        .filtered(contains('clientName', typed('Garcia')))
        .slice(0, 30),
    );
    await measure(`${engine}: documents by item`, 16, () =>
      getInvoicesWithItem(typed('socket')).slice(0, 30),
    );
  });
});
