import { RItem } from '../../models/database/records';
import type { StoredObject } from './classes';
import { PItem } from './registry';
import { readOwnFields, withCommonFields, writeCommonFields, writeOwnFields } from './writing';

export function createParseItemFromItem(
  item: Partial<RItem>,
  existing?: StoredObject | null,
): StoredObject {
  const object = existing ?? new PItem();
  writeCommonFields(object, item);
  writeOwnFields(object, RItem, item);
  return object;
}

export const createItemFromParseItem = (object: StoredObject, base: Partial<RItem>): RItem =>
  ({
    ...withCommonFields(object, base),
    ...readOwnFields(object, RItem),
  }) as RItem;
