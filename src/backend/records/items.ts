import type { RItem } from '../../models/database/records';
import type { StoredObject } from './classes';
import { PItemFields } from './fields';
import { PItem } from './registry';
import { readFields, setGiven, setNullable, withCommonFields, writeCommonFields } from './writing';

const { Code, Rate, Taxable, Unit, Description } = PItemFields;
const nullable = [Unit, Description];

export function createParseItemFromItem(
  item: Partial<RItem>,
  existing?: StoredObject | null,
): StoredObject {
  const object = existing ?? new PItem();
  writeCommonFields(object, item);
  for (const field of [Rate, Taxable, Code] as const) setGiven(object, field, item[field]);
  setNullable(object, item, nullable);
  return object;
}

export const createItemFromParseItem = (object: StoredObject, base: Partial<RItem>): RItem =>
  ({
    ...withCommonFields(object, base),
    ...readFields(object, nullable),
    // The database insists on these three; an object without one must not stop the whole sync.
    rate: object.get(Rate) ?? 0,
    taxable: object.get(Taxable) ?? false,
    code: object.get(Code) ?? '',
  }) as RItem;
