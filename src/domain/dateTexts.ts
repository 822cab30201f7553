import { format as formatPattern } from 'date-fns/format';
import { parse } from 'date-fns/parse';

export const DateFormats = [
  'yyyy-MM-dd',
  'dd-MM-yyyy',
  'MM-dd-yyyy',
  'yyyy/MM/dd',
  'dd/MM/yyyy',
  'MM/dd/yyyy',
  'yyyy.MM.dd',
  'dd.MM.yyyy',
  'MM.dd.yyyy',
  'MMM d, yyyy',
  'd MMM yyyy',
] as const;
export type DateFormat = (typeof DateFormats)[number];

const isDateFormat = (format: unknown): format is DateFormat =>
  DateFormats.some(known => known === format);

const formatters = new Map<string, Intl.DateTimeFormat>();

function formatterFor(
  locale: string,
  timeZone: string | undefined,
  options: Intl.DateTimeFormatOptions,
) {
  const key = JSON.stringify([locale, timeZone, options]);
  let formatter = formatters.get(key);
  if (!formatter) {
    formatter = new Intl.DateTimeFormat(locale, { ...options, timeZone });
    // The device's own zone can change while the app runs.
    if (timeZone) formatters.set(key, formatter);
  }
  return formatter;
}

/** The same wall-clock time as `date` has in the zone, as a date of the device's zone. */
function asSeenIn(date: Date, timeZone: string): Date {
  const text = formatterFor('en-US', timeZone, {
    hourCycle: 'h23',
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
  }).format(date);
  const [month = 0, day, year = 0, hour, minute, second] = (text.match(/\d+/g) ?? []).map(Number);
  return new Date(year, month - 1, day, hour, minute, second, date.getMilliseconds());
}

/** Writes the date with a pattern of date-field letters. */
export function dateToString(date: Date, pattern = 'yyyy-MM-dd', timeZone?: string): string {
  return formatPattern(timeZone ? asSeenIn(date, timeZone) : date, pattern);
}

type LocalDateOptions = {
  date: Date;
  localeCode?: string;
  /** One of `DateFormats`; anything else gives the locale's long date. */
  format?: unknown;
  timeZone?: string;
};

/** A date as documents show it: in the chosen format, with the month named in the locale's language. */
export function dateToLocalString({
  date,
  localeCode = 'en-US',
  format,
  timeZone,
}: LocalDateOptions): string {
  try {
    if (!isDateFormat(format)) {
      return formatterFor(localeCode, timeZone, {
        year: 'numeric',
        month: 'short',
        day: 'numeric',
      }).format(date);
    }
    const pattern = format.replace('MMM', () => {
      const month = formatterFor(localeCode, timeZone, { month: 'short' }).format(date);
      return `'${month.replaceAll("'", "''")}'`;
    });
    return dateToString(date, pattern, timeZone);
  } catch {
    return dateToString(date);
  }
}

/** Midnight, on this device, of a stored day; an invalid date when the text isn't one. */
export function stringToDate(text: string): Date {
  return parse(text, 'yyyy-MM-dd', new Date());
}

/** Unlike `stringToDate`, a bare day means midnight UTC. */
export function parseDate(value: string | Date | { iso: string }): Date {
  if (value instanceof Date) return value;
  return new Date(typeof value === 'string' ? value : value.iso);
}

const DAY = 24 * 60 * 60 * 1000;

/** Midnight UTC of the latest `weekStart` (0 is Sunday) on or before the date. */
export function firstUTCDayOfWeek(date: Date, weekStart: number): Date {
  const midnight = Date.UTC(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate());
  const daysBack = (date.getUTCDay() - weekStart + 7) % 7;
  return new Date(midnight - daysBack * DAY);
}
