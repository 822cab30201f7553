import { type ComponentRef } from 'react';
import { Platform, type View } from 'react-native';

/**
 * For a touchable that may hold buttons of its own, as a row or a card does. The browser's button
 * element may not, so there it only takes the role.
 */
export const wideButton =
  Platform.OS === 'web'
    ? {
        role: undefined,
        ref: (element: ComponentRef<typeof View> | null) =>
          (element as unknown as HTMLElement | null)?.setAttribute('role', 'button'),
      }
    : { role: 'button' as const };
