import { useNavigation, useRoute } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

/**
 * Gives the screen's header what it calls. A second tap on what opened the screen gives its route new
 * parameters, so the handlers are put back whenever they are missing.
 */
export function useRouteHandlers(handlers: Readonly<Record<string, unknown>>): void {
  const navigation = useNavigation<{ setParams(params: object): void }>();
  const params = (useRoute().params ?? {}) as Record<string, unknown>;
  useLayoutEffect(() => {
    const isMissing = Object.entries(handlers).some(([name, handler]) => params[name] !== handler);
    if (isMissing) navigation.setParams(handlers);
  });
}
