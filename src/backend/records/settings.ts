import type { RSetting } from '../../models/database/records';
import type { StoredObject } from './classes';
import { PSettingFields } from './fields';
import { PSetting } from './registry';
import { readFields, setGiven, setOrUnset, withCommonFields, writeCommonFields } from './writing';

const { Type, ...values } = PSettingFields;
const valueFields = Object.values(values);

export function createParseSettingFromSetting(
  setting: Partial<RSetting>,
  existing?: StoredObject | null,
): StoredObject {
  const object = existing ?? new PSetting();
  writeCommonFields(object, setting);
  // A setting that changed its type must lose the value of its old one.
  for (const field of valueFields) setOrUnset(object, field, setting[field]);
  setGiven(object, Type, setting.type);
  return object;
}

export const createSettingFromParseSetting = (
  object: StoredObject,
  base: Partial<RSetting>,
): RSetting =>
  ({
    ...withCommonFields(object, base),
    ...readFields(object, valueFields),
    type: object.get(Type) ?? '',
  }) as RSetting;
