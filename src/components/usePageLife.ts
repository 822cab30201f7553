import { useEffect, useState } from 'react';
import { AppState } from 'react-native';

const SHORTEST_LIFE = 5000;

/**
 * When a phone is short of memory it ends the pages that the app shows, most of all while the app lies in the
 * background, and leaves them blank. With this key and these listeners, a web view then begins anew.
 */
export function usePageLife() {
  const [life, setLife] = useState(() => ({ key: 0, since: Date.now() }));
  const [hasEnded, setEnded] = useState(false);
  useEffect(() => {
    if (!hasEnded) return;
    const renew = () => {
      if (AppState.currentState === 'background') return;
      setEnded(false);
      setLife(({ key }) => ({ key: key + 1, since: Date.now() }));
    };
    // One that takes too much memory itself would end and begin for ever.
    if (Date.now() - life.since > SHORTEST_LIFE) renew();
    const subscription = AppState.addEventListener('change', renew);
    return () => subscription.remove();
  }, [hasEnded, life]);
  const end = () => setEnded(true);
  return { key: life.key, ends: { onContentProcessDidTerminate: end, onRenderProcessGone: end } };
}
