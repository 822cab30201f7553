import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Badge } from '../components/banners';
import { HeaderButton } from '../components/buttons';
import { setIconBadge } from '../platform/iconBadge';
import { useStores } from '../stores';

/** Counts what needs attention in the settings. */
const SettingsBadge = observer(({ style }: { style?: object }) => {
  const count = useStores().app.isOutdated ? 1 : 0;
  useEffect(() => {
    // The number on the app's icon; some launchers have none.
    setIconBadge(count).catch(() => undefined);
  }, [count]);
  return count > 0 ? (
    <Badge value={count} style={style} accessibilityLabel="Settings Badge" />
  ) : null;
});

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
