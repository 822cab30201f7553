/** Hears of every failure that no code waited for. */
export function onUnhandledRejection(hear: (reason: unknown) => void): void {
  globalThis.addEventListener?.('unhandledrejection', event => hear(event.reason));
}
