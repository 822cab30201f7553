import { type ComponentRef, useRef } from 'react';
import type { View } from 'react-native';

interface FocusLoss {
  nativeEvent: object;
}

/**
 * In a browser a press on a suggestion, or the Tab key, takes the focus from the field before anything is
 * chosen. Only a focus that leaves field and suggestions together ends the search.
 */
export function useSuggestionArea(onLeave: () => void) {
  const area = useRef<ComponentRef<typeof View>>(null);
  const onBlur = ({ nativeEvent }: FocusLoss) => {
    const next = (nativeEvent as { relatedTarget?: Node | null }).relatedTarget;
    const isInside = next && (area.current as unknown as Node | null)?.contains(next);
    if (!isInside) onLeave();
  };
  return { area, onBlur };
}
