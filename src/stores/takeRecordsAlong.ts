import { tableNames } from '../backend/sync/engine';
import { mainTables, type RInvoice, realm } from '../models/database';

/**
 * Makes all records on this device new ones of the account that comes next. For a guest whose session has ended: the
 * guest's own account can't be entered any more, so that these are the only copies left.
 */
export function takeRecordsAlong(): void {
  const types = tableNames.map(name => mainTables[name] as typeof RInvoice);
  const updated = new Date();
  realm().write(writer => {
    for (const type of types) {
      for (const remoteId of realm().all(type).keys()) {
        writer.upsert(type, { remoteId, updated, updatedAt: null });
      }
    }
  });
}
