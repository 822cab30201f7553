import { addDays } from 'date-fns/addDays';
import { eachDayOfInterval } from 'date-fns/eachDayOfInterval';
import { startOfMonth } from 'date-fns/startOfMonth';
import { startOfWeek } from 'date-fns/startOfWeek';

type Weekday = 0 | 1 | 2 | 3 | 4 | 5 | 6;

/** 0 for Sunday; Monday where the browser doesn't know the region's habit. */
export function firstWeekday(locale: string): Weekday {
  const info = new Intl.Locale(locale) as Intl.Locale & {
    getWeekInfo?: () => { firstDay: number };
    weekInfo?: { firstDay: number };
  };
  const firstDay = (info.getWeekInfo?.() ?? info.weekInfo)?.firstDay ?? 1;
  return (firstDay % 7) as Weekday;
}

/** Six whole weeks, the first of which holds the month's first day. */
export function weeksOfMonth(month: Date, weekStartsOn: Weekday): Date[][] {
  const start = startOfWeek(startOfMonth(month), { weekStartsOn });
  const days = eachDayOfInterval({ start, end: addDays(start, 41) });
  return Array.from({ length: 6 }, (_, week) => days.slice(week * 7, week * 7 + 7));
}
