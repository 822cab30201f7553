import type { RClient } from '../../models/database/records';
import type { StoredObject } from './classes';
import { PClientFields } from './fields';
import { PClient } from './registry';
import { readFields, setNullable, withCommonFields, writeCommonFields } from './writing';

const fields = Object.values(PClientFields);

export function createParseClientFromClient(
  client: Partial<RClient>,
  existing?: StoredObject | null,
): StoredObject {
  const object = existing ?? new PClient();
  writeCommonFields(object, client);
  setNullable(object, client, fields);
  return object;
}

export const createClientFromParseClient = (
  object: StoredObject,
  base: Partial<RClient>,
): RClient => ({ ...withCommonFields(object, base), ...readFields(object, fields) }) as RClient;
