import { useEffect } from 'react';

/** The screen neither dims nor locks while the caller is shown; a browser may refuse. */
export function useKeepAwake(): void {
  useEffect(() => {
    const lock = navigator.wakeLock?.request('screen').catch(() => undefined);
    return () => void lock?.then(held => held?.release()).catch(() => undefined);
  }, []);
}
