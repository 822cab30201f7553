import { isSame } from './values';

/**
 * What was typed into a form, laid over what is stored by now. Fields that nobody touched since the form `began` stay as
 * they are stored.
 */
export function layTyped<T extends object>(began: Partial<T>, typed: Partial<T>, stored: T): T {
  const touched = Object.entries(typed).filter(
    ([name, value]) => !isSame(value, began[name as keyof T]),
  );
  return { ...stored, ...Object.fromEntries(touched) };
}
