export * from './filters';
export * from './plainCopy';
export * from './records';
export type { RecordType } from './schema';
export type {
  Group,
  Draft,
  Received,
  RecordStore,
  Results,
  SortOrder,
  Writer,
} from './types';
export {
  deleteRealm,
  deleteRealmDebug,
  isRealmEmpty,
  onRealmReset,
  prepareDatabase,
  REALM_DELETE_ERROR,
  realm,
  realmDebug,
} from './realm';
export { type DatabaseTrouble, onDatabaseTrouble } from './trouble';
export { useRecord, useResults } from './useResults';
