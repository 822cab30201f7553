import { pullTable } from './pullTable';
import { pushTable } from './pushTable';
import { listed, type SyncContext, type SyncedTable, type TableResult, tableRun } from './tableRun';

export { forgetFullPulls } from './pullTable';
export {
  type SyncContext,
  type SyncedRecord,
  type SyncedTable,
  SyncStoppedError,
  type TableResult,
} from './tableRun';

/** Brings one table and its class on the server into step: first everything new comes in, then edits go out. */
export async function syncTable(
  model: SyncedTable,
  label: string,
  isFull: boolean,
  context: SyncContext,
): Promise<TableResult> {
  const run = tableRun(model, label, isFull, context);
  run.log(`Start sync for table: ${run.table}`);
  run.say(`→ ${label}`);

  const pulled = await pullTable(run);
  const didPushIds = await pushTable(run, pulled);

  run.log('Pushed to Parse result', listed(new Set(didPushIds)));
  run.log(`End sync for table: ${run.table}`);
  return {
    didPush: didPushIds.length,
    didPull: pulled.pulledIds.size,
    didPushIds,
    didPullIds: [...pulled.pulledIds],
  };
}
