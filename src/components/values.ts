import { localeStore } from '../i18n/localeStore';

/** The first character in upper case, the rest as it is. */
export const titleize = (text?: string | null): string =>
  text ? text.charAt(0).toUpperCase() + text.slice(1) : '';

/** Every word so, as English writes titles; in other languages only the first. Runs of spaces stay as they are. */
export const titleizeAll = (text?: string | null, locale: string = localeStore.locale): string =>
  locale.startsWith('en') ? (text ?? '').split(' ').map(titleize).join(' ') : titleize(text);

/** Whether an edit brings something new: another value, or a first one. */
export const isNewValue = (old: unknown, next: unknown): boolean =>
  old ? old !== next : Boolean(next);

/** Filters missing entries out of lists; an empty text, zero and null stay. */
export const isDefined = <Value>(value: Value | undefined): value is Value => value !== undefined;
