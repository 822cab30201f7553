import { dateToLocalString, stringToDate } from '../../domain/dateTexts';
import type { Maybe } from '../../domain/universalInvoice';
import { useDrawing } from '../drawing';

type DateTextProps = {
  /** A calendar day, "yyyy-MM-dd": the same day wherever the page is drawn. */
  dateString?: Maybe<string>;
  /** A moment, shown as the day it has in the drawing's time zone. */
  date?: Maybe<Date>;
  meta?: { dateFormat?: Maybe<string> };
  'data-selector'?: string;
};

export function DateText({ dateString, date, meta, ...attributes }: DateTextProps) {
  const { invoice, localeCode, timeZone } = useDrawing();
  if (Boolean(dateString) === Boolean(date)) return null;
  const format = meta?.dateFormat || invoice.meta.dateFormat;
  const day = date ?? stringToDate(String(dateString));
  // What can't be read as a day is shown as it was written.
  const text = Number.isNaN(day.getTime())
    ? String(dateString)
    : dateToLocalString({ date: day, localeCode, format, timeZone: date ? timeZone : undefined });
  return <span {...attributes}>{text}</span>;
}
