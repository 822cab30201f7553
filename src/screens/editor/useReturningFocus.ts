import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { Platform } from 'react-native';

/**
 * In the browser the row that opened a screen has the keyboard again when that screen closes, so that
 * the next line is one key away.
 */
export function useReturningFocus(): void {
  const recent = useRef<HTMLElement[]>([]);
  useFocusEffect(
    useCallback(() => {
      if (Platform.OS !== 'web') return;
      // The latest may be a field of the screen that has just gone.
      recent.current.find(element => element.isConnected)?.focus({ preventScroll: true });
      const remember = ({ target }: FocusEvent) => {
        if (!(target instanceof HTMLElement)) return;
        const present = recent.current.filter(element => element.isConnected);
        recent.current = [target, ...present].slice(0, 3);
      };
      document.addEventListener('focusin', remember);
      return () => document.removeEventListener('focusin', remember);
    }, []),
  );
}
