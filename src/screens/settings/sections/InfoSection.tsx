import { useNavigation } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { Linking, StyleSheet, View } from 'react-native';
import { Badge } from '../../../components/banners';
import { Row, Section } from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import { useMobileVisualRefresh } from '../../../components/theme';
import { Env } from '../../../config/env';
import { logError } from '../../../diagnostics/logError';
import { appMessages, paywallMessages, settingsMessages } from '../../../i18n/messages';
import { showUpdatePrompt } from '../../../stores/updatePrompt';
import { app } from '../../../stores/appStore';
import { CardTitle, SettingsRow } from './SettingsRow';

const openPage = (path: string) =>
  void Linking.openURL(`${Env.FM_PROD_URL}${path}`).catch(error => logError(error, 'settings'));

function VersionLabel() {
  const isRefreshed = useMobileVisualRefresh();
  return (
    <View style={isRefreshed ? styles.below : styles.beside}>
      <Text>{useIntl().formatMessage(settingsMessages.about)}</Text>
      <SecondaryText>{`v${Env.APP_VERSION}`}</SecondaryText>
    </View>
  );
}

export const InfoSection = observer(() => {
  const intl = useIntl();
  const navigation = useNavigation();
  return (
    <Section>
      <CardTitle title={settingsMessages.information} accessibilityLabel="Information label" />
      <SettingsRow
        title={<VersionLabel />}
        accessibilityLabel="About button"
        onPress={() => navigation.navigate('AboutScreen')}
      />
      {app.isOutdated ? (
        <Row
          clickable
          separator
          centerRight
          accessibilityLabel="Update app button"
          onPress={showUpdatePrompt}
          left={<Text>{intl.formatMessage(appMessages.updatePromptTitle)}</Text>}
          right={<Badge />}
        />
      ) : null}
      <SettingsRow
        title={paywallMessages.termsOfUse}
        type="external"
        onPress={() => openPage('/terms')}
      />
      <SettingsRow
        title={paywallMessages.privacyPolicy}
        type="external"
        separator={false}
        onPress={() => openPage('/privacy')}
      />
    </Section>
  );
});

const styles = StyleSheet.create({
  beside: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  below: { gap: 4 },
});
