import { useEffect } from 'react';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { getOS } from '../../../platform/platformHelpers';

export function useTellWhenClosed(): void {
  useEffect(
    () => () =>
      void trackEvent({
        name: 'webview',
        meta: { feature: 'tarnik', action: 'closed', platform: getOS() },
      }),
    [],
  );
}
