import { expect, it } from 'vitest';
import { dateToLocalString, firstUTCDayOfWeek, parseDate, stringToDate } from './dateTexts';

const march5 = new Date(2024, 2, 5);
const lateJanuary = new Date('2024-01-31T23:30:00Z');

it.each([
  [{ date: march5, format: 'dd.MM.yyyy' }, '05.03.2024'],
  [{ date: march5, format: 'MM/dd/yyyy' }, '03/05/2024'],
  [{ date: march5, format: 'd MMM yyyy' }, '5 Mar 2024'],
  [{ date: new Date(2024, 0, 5), format: 'd MMM yyyy', localeCode: 'fr-FR' }, '5 janv. 2024'],
  [{ date: march5, format: 'yyyy' }, 'Mar 5, 2024'],
  [{ date: lateJanuary, format: 'MMM d, yyyy', timeZone: 'Asia/Tokyo' }, 'Feb 1, 2024'],
  [{ date: lateJanuary, timeZone: 'Asia/Tokyo' }, 'Feb 1, 2024'],
  [{ date: march5, format: 'MMM d, yyyy', timeZone: 'Mars/Olympus' }, '2024-03-05'],
])('writes %o as %s', (options, text) => {
  expect(dateToLocalString(options)).toBe(text);
});

it('reads a stored day as local midnight and a parsed one as UTC midnight', () => {
  expect(stringToDate('2024-03-05')).toEqual(march5);
  expect(stringToDate('5 March')).toEqual(new Date(Number.NaN));
  expect(parseDate({ iso: '2024-03-05' }).toISOString()).toBe('2024-03-05T00:00:00.000Z');
});

it.each([
  ['2024-03-13T23:59:00Z', 1, '2024-03-11'],
  ['2024-03-11T00:00:00Z', 1, '2024-03-11'],
  ['2024-03-17T12:00:00Z', 1, '2024-03-11'],
  ['2024-03-17T12:00:00Z', 0, '2024-03-17'],
  ['2024-03-12T12:00:00Z', 3, '2024-03-06'],
])('starts the week of %s (from weekday %i) on %s', (date, weekStart, monday) => {
  expect(firstUTCDayOfWeek(new Date(date), weekStart)).toEqual(new Date(monday));
});
