import { RExpense } from '../../models/database/records';
import type { StoredObject } from './classes';
import { PExpense } from './registry';
import { readOwnFields, withCommonFields, writeCommonFields, writeOwnFields } from './writing';

export function createParseExpenseFromExpense(
  expense: Partial<RExpense>,
  existing?: StoredObject | null,
): StoredObject {
  const object = existing ?? new PExpense();
  writeCommonFields(object, expense);
  writeOwnFields(object, RExpense, expense);
  return object;
}

export const createExpenseFromParseExpense = (
  object: StoredObject,
  base: Partial<RExpense>,
): RExpense =>
  ({
    ...withCommonFields(object, base),
    ...readOwnFields(object, RExpense),
    createdAt: object.createdAt,
  }) as RExpense;
