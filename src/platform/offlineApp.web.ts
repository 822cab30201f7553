/** A page that stays open for days asks this often whether there is a new version. */
const CHECK_EVERY_MS = 60 * 60 * 1000;

async function start(): Promise<void> {
  const registration = await navigator.serviceWorker.register('/offlineWorker.js', {
    updateViaCache: 'none',
  });
  let checkedAt = Date.now();
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState !== 'visible' || Date.now() - checkedAt < CHECK_EVERY_MS) return;
    checkedAt = Date.now();
    registration.update().catch(() => undefined);
  });
}

/** Resolves once the browser holds the newest version whole, or can't have it. The next load of the page shows it. */
export async function fetchNewVersion(): Promise<void> {
  const registration = await navigator.serviceWorker?.getRegistration();
  await registration?.update();
  const worker = registration?.installing;
  if (!worker) return;
  await new Promise<void>(resolve => {
    const check = () => {
      if (worker.state === 'activated' || worker.state === 'redundant') resolve();
    };
    worker.addEventListener('statechange', check);
    check();
  });
}

/**
 * Keeps the app's files in the browser, so that the next visit needs no network and starts with the newest version
 * that was fetched completely. Only a built app on a secure address can do that.
 */
export function keepAppOffline(): void {
  if (__DEV__ || !('serviceWorker' in navigator)) return;
  // Fetching all the files would slow down the first screen.
  const startLater = () => setTimeout(() => void start().catch(() => undefined), 2000);
  if (document.readyState === 'complete') startLater();
  else window.addEventListener('load', startLater, { once: true });
}
