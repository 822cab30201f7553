import type { RExpense } from '../../models/database/records';
import type { StoredObject } from './classes';
import { PExpenseFields } from './fields';
import { PExpense } from './registry';
import { readFields, setGiven, setNullable, withCommonFields, writeCommonFields } from './writing';

const { PurchaseDate, ...others } = PExpenseFields;
const nullable = Object.values(others);

export function createParseExpenseFromExpense(
  expense: Partial<RExpense>,
  existing?: StoredObject | null,
): StoredObject {
  const object = existing ?? new PExpense();
  writeCommonFields(object, expense);
  setGiven(object, PurchaseDate, expense.purchaseDate);
  setNullable(object, expense, nullable);
  return object;
}

export const createExpenseFromParseExpense = (
  object: StoredObject,
  base: Partial<RExpense>,
): RExpense =>
  ({
    ...withCommonFields(object, base),
    ...readFields(object, nullable),
    purchaseDate: object.get(PurchaseDate) ?? '',
    createdAt: object.createdAt,
  }) as RExpense;
