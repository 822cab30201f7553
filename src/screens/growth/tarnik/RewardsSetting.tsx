import { trackLinkTap } from '../../../diagnostics/trackEvent';
import { settingsMessages } from '../../../i18n/messages';
import { navigate } from '../../../navigation/navigationService';
import { SettingsRow } from '../../settings/sections/SettingsRow';
import { TextWithNewBadge } from '../../settings/sections/TextWithNewBadge';

const open = () => {
  void trackLinkTap({ 'link-text': 'Velmora Tarnik', source: 'settings' });
  navigate('TarnikWebviewScreen');
};

/** The settings' way to the rewards programme. */
export const RewardsSetting = () => (
  <SettingsRow
    title={<TextWithNewBadge prefix="Velmora Tarnik" />}
    subtitle={settingsMessages.velmoraTarnikDescription}
    accessibilityLabel="Tarnik Rewards button"
    onPress={open}
  />
);
