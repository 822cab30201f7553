import { isStorageForbidden } from './browserDatabase';
import { uuid } from './uuid';

/** Whoever forbids pages to store anything forbids their locks too, though they seem to be there. */
const findLocks = () => (isStorageForbidden() ? undefined : globalThis.navigator?.locks);

/** Starts this tab anew when another one has stored a value that this one doesn't know. */
export function reloadOnChangeInOtherTab(key: string, isKnown: (value: string) => boolean): void {
  window.addEventListener('storage', ({ key: changed, newValue }) => {
    if (changed === key && !isKnown(newValue ?? '')) location.reload();
  });
}

const lockOf = (tab: string) => `fennimar-tab-${tab}`;
let name: string | undefined;

/** Names this tab, from its loading to its end. */
export function ownTab(): string {
  if (name) return name;
  name = uuid();
  // Held until the tab is closed or loaded anew, however that happens.
  void findLocks()?.request(lockOf(name), () => new Promise<never>(() => undefined));
  return name;
}

/** Whether another tab of this name is still open. */
export async function isOtherTabOpen(tab: string): Promise<boolean> {
  const locks = findLocks();
  if (!locks || tab === name) return false;
  // A page that is just being loaded anew lets go a moment later.
  const signal = AbortSignal.timeout(1000);
  return locks.request(lockOf(tab), { signal }, async () => false).catch(() => true);
}

const OPEN_TABS = 'fennimar-open-tabs';

/**
 * Whether the app begins anew, rather than joins others that are at work on the same records. From the first answer
 * on, this tab counts as open for all that ask, itself included.
 */
export async function isOnlyTab(): Promise<boolean> {
  const locks = findLocks();
  if (!locks) return true;
  return locks.request(OPEN_TABS, { ifAvailable: true }, async lock => {
    // Every open tab shares the lock until it is closed. This one waits for it before letting go of the whole.
    void locks.request(OPEN_TABS, { mode: 'shared' }, () => new Promise<never>(() => undefined));
    return lock !== null;
  });
}
