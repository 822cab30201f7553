import { Section } from '../../../components/rows';
import { showIntercom } from '../../../diagnostics/supportChat';
import { settingsMessages } from '../../../i18n/messages';
import { CardTitle, SettingsRow } from './SettingsRow';

export const SupportSection = () => (
  <Section accessibilityLabel="Support section">
    <CardTitle title={settingsMessages.support} accessibilityLabel="Support title" />
    <SettingsRow
      title={settingsMessages.contactUs}
      type="external"
      separator={false}
      accessibilityLabel="Show intercom button"
      onPress={() => void showIntercom()}
    />
  </Section>
);
