import { RClient } from '../../models/database/records';
import type { StoredObject } from './classes';
import { PClient } from './registry';
import { readOwnFields, withCommonFields, writeCommonFields, writeOwnFields } from './writing';

export function createParseClientFromClient(
  client: Partial<RClient>,
  existing?: StoredObject | null,
): StoredObject {
  const object = existing ?? new PClient();
  writeCommonFields(object, client);
  writeOwnFields(object, RClient, client);
  return object;
}

export const createClientFromParseClient = (
  object: StoredObject,
  base: Partial<RClient>,
): RClient =>
  ({
    ...withCommonFields(object, base),
    ...readOwnFields(object, RClient),
  }) as RClient;
