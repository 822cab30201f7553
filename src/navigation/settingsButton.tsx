import { observer } from 'mobx-react-lite';
import { Badge } from '../components/banners';
import { HeaderButton } from '../components/buttons';
import { useStores } from '../stores';

/** Counts what needs attention in the settings. */
const SettingsBadge = observer(({ style }: { style?: object }) => {
  const { app } = useStores();
  return app.isOutdated ? <Badge value={1} style={style} /> : null;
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
