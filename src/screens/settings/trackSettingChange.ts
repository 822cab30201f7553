import { trackEvent } from '../../diagnostics/trackEvent';
import type { SettingKeys } from '../../domain/settingKeys';
import { getOS } from '../../platform/platformHelpers';

export const trackSettingChange = (field: SettingKeys, value: string | boolean): void =>
  void trackEvent({
    name: 'settings-updated',
    meta: { field, value, platform: getOS(), source: 'settings' },
  });
