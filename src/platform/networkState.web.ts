/** Reports every change of connectivity. Gives what ends it. */
export function onNetworkState(listener: (isConnected: boolean) => void): () => void {
  const report = () => listener(navigator.onLine);
  // Absent where the sync runs without a page.
  globalThis.addEventListener?.('online', report);
  globalThis.addEventListener?.('offline', report);
  return () => {
    globalThis.removeEventListener('online', report);
    globalThis.removeEventListener('offline', report);
  };
}

export const isConnected = async (): Promise<boolean> => navigator.onLine !== false;
