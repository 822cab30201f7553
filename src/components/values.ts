/** The first character in upper case, the rest as it is. */
export const titleize = (text?: string | null): string =>
  text ? text.charAt(0).toUpperCase() + text.slice(1) : '';

/** Every word so; runs of spaces stay as they are. */
export const titleizeAll = (text?: string | null): string =>
  (text ?? '').split(' ').map(titleize).join(' ');

/** Whether an edit brings something new: another value, or a first one. */
export const isNewValue = (old: unknown, next: unknown): boolean =>
  old ? old !== next : Boolean(next);

/** Filters missing entries out of lists; an empty text, zero and null stay. */
export const isDefined = <Value>(value: Value | undefined): value is Value => value !== undefined;
