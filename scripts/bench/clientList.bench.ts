import { describe, it } from 'vitest';
import { getAllClients } from '../../src/models/clients';
import { RClient, RInvoice, realm } from '../../src/models/database';
import { getInvoicesWithClient } from '../../src/models/documents/queries';
import { sumInvoicesByClient } from '../../src/screens/clients/clientsData';
import { engines, openFilled } from './engines';
import { generateData } from '../lib/generateData';
import { measure } from './measure';

const data = generateData();

describe.each(engines)('%s', (engine, storage) => {
  it('shows what was billed to each client', async () => {
    await openFilled(storage, data);
    const [{ remoteId: client }, { remoteId: document }] = [data.clients[0]!, data.documents[0]!];
    let edits = 0;
    await measure(`${engine}: client list after an edit`, 50, () => {
      // An earlier answer must not serve again.
      const updated = new Date(edits++);
      realm().write(writer => {
        writer.upsert(RClient, { remoteId: client, updated });
        writer.upsert(RInvoice, { remoteId: document, updated });
      });
      sumInvoicesByClient(getInvoicesWithClient());
      getAllClients().keys();
    });
  });
});
