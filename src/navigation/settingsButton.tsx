import { SettingsBadge } from '../payments/kit/accountBadges';
import { HeaderButton } from '../components/buttons';

/** Stands at the left of the main lists' headers. */
export const getSettingsButton = (navigation: { navigate(name: 'Settings'): void }) => (
  <HeaderButton
    iconName="settings"
    accessibilityLabel="Settings"
    testID="settingsHeaderButton"
    onPress={() => navigation.navigate('Settings')}
  >
    <SettingsBadge style={{ position: 'absolute', left: 4, top: 0 }} />
  </HeaderButton>
);
