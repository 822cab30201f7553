const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Each unit serves until the next one reads better. */
const units: readonly (readonly [
  unit: Intl.RelativeTimeFormatUnit,
  seconds: number,
  below: number,
])[] = [
  ['second', 1, 45],
  ['minute', MINUTE, 45 * MINUTE],
  ['hour', HOUR, 22 * HOUR],
  ['day', DAY, 7 * DAY],
  ['week', 7 * DAY, 30 * DAY],
  ['month', 30.44 * DAY, 335 * DAY],
  ['year', 365.25 * DAY, Number.POSITIVE_INFINITY],
];

/** "5 minutes ago", in the locale's language. */
export function formatRelativeDate(locale: string, date: Date | number): string {
  const secondsAgo = (Date.now() - Number(date)) / 1000;
  const [unit, length] =
    units.find(([, , below]) => Math.abs(secondsAgo) < below) ?? (['second', 1] as const);
  // A negative zero is told as the past: "0 seconds ago", not "in 0 seconds".
  const value = -Math.round(secondsAgo / length);
  // The app's Norwegian is Bokmål, although its tag says Nynorsk.
  const language = locale === 'nn-NO' ? 'nb-NO' : locale;
  try {
    return new Intl.RelativeTimeFormat(language).format(value, unit);
  } catch {
    return new Intl.RelativeTimeFormat('en-US').format(value, unit);
  }
}
