import { useEffect, useRef } from 'react';
import { getSettingRealmResults } from './settings';

/**
 * Calls the listener soon after the component first shows, and after each write that changes the setting,
 * creates or deletes it. What was given at first holds for the component's life.
 */
export function useRealmSettingListener(name: string, listener: () => void, isOn = true): void {
  const first = useRef({ name, listener, isOn }).current;
  useEffect(() => {
    if (!first.isOn) return;
    let isShown = true;
    const tell = () => {
      if (isShown) first.listener();
    };
    const stop = getSettingRealmResults(first.name).listen(tell);
    queueMicrotask(tell);
    return () => {
      isShown = false;
      stop();
    };
  }, [first]);
}
