import { createAtom } from 'mobx';
import { AppState } from 'react-native';

const CHECK_EVERY_MS = 60_000;

const day = () => new Date().toDateString();
let known = day();
let timer: ReturnType<typeof setInterval> | undefined;

function check(): void {
  if (day() === known) return;
  known = day();
  dayChange.reportChanged();
}

const dayChange = createAtom(
  'day',
  () => {
    known = day();
    // One for midnight itself would come too late: timers rest while the device sleeps.
    timer = setInterval(check, CHECK_EVERY_MS);
  },
  () => clearInterval(timer),
);

AppState.addEventListener('change', check);

/** The present moment. An observer that asks for it draws again once the day is over: apps stay open for weeks. */
export function getToday(): Date {
  dayChange.reportObserved();
  return new Date();
}
