import { useNavigation } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { startAccountDeletion } from '../../../backend/accountDeletion';
import { Spinner } from '../../../components/banners';
import { GappedView } from '../../../components/containers';
import { Row, Section, StrongRowText } from '../../../components/rows';
import { InverseSecondaryText, SecondaryText, Text } from '../../../components/text';
import { succeeds } from '../../../components/succeeds';
import { useMobileVisualRefresh, useTheme } from '../../../components/theme';
import { useFlags } from '../../../diagnostics/flags';
import { settingsMessages } from '../../../i18n/messages';
import { referAndEarnSeam } from '../../../navigation/navigationService';
import { backUp, syncEverything } from '../accountActions';
import { useOnLogout } from '../useOnLogout';
import { authStore } from '../../../stores/authStore';
import { localeStore } from '../../../i18n/localeStore';
import { syncStore } from '../../../backend/sync/syncStore';
import { isInUnitedStates } from '../../growth/tarnik/isInUnitedStates';
import { RewardsSetting } from '../../growth/tarnik/RewardsSetting';
import { SettingsRow } from './SettingsRow';
import { TextWithNewBadge } from './TextWithNewBadge';

const oneLine = { numberOfLines: 1, ellipsizeMode: 'tail' } as const;

function AccountTitle({ email }: { email: string }) {
  const isRefreshed = useMobileVisualRefresh();
  const intl = useIntl();
  const title = <StrongRowText>{intl.formatMessage(settingsMessages.account)}</StrongRowText>;
  const user = email || intl.formatMessage(settingsMessages.guest);
  return isRefreshed ? (
    <Row
      strong
      accessibilityLabel="User name"
      left={
        <GappedView style={{ maxWidth: '100%' }}>
          {title}
          <SecondaryText {...oneLine}>{user}</SecondaryText>
        </GappedView>
      }
    />
  ) : (
    <Row
      strong
      fullLeft
      centerRight
      accessibilityLabel="User name"
      left={title}
      right={<InverseSecondaryText {...oneLine}>{user}</InverseSecondaryText>}
    />
  );
}

/** Opens once the backend has said whether the user agreed to the programme's terms. */
function ReferralSetting() {
  const intl = useIntl();
  const [isOpening, setOpening] = useState(false);
  const open = async () => {
    setOpening(true);
    await succeeds(() => referAndEarnSeam.call({ source: 'settings' }), intl);
    setOpening(false);
  };
  const busy = isOpening ? <Spinner size={20} /> : undefined;
  return (
    <SettingsRow
      title={<TextWithNewBadge prefix={intl.formatMessage(settingsMessages.referAndEarn)} />}
      subtitle={settingsMessages.referAndEarnShortDescription}
      accessibilityLabel="Refer & Earn button"
      disabled={isOpening}
      right={busy}
      rightElement={busy}
      onPress={() => void open()}
    />
  );
}

export const AccountSection = observer(() => {
  const intl = useIntl();
  const theme = useTheme();
  const navigation = useNavigation();
  const isRefreshed = useMobileVisualRefresh();
  const { referral_program, tarnik } = useFlags(['referral_program', 'tarnik']);
  const presentLogoutAlert = useOnLogout();
  const hasReferrals = referral_program.enabled && !authStore.isAnonymous;

  return (
    <Section>
      <AccountTitle email={authStore.loginEmail} />
      {hasReferrals ? <ReferralSetting /> : null}
      {tarnik.enabled && isInUnitedStates() ? <RewardsSetting /> : null}
      <SettingsRow
        title={settingsMessages.sync}
        subtitle={syncStore.getLastSyncedText(localeStore.locale, intl)}
        type="sync"
        accessibilityLabel="Sync button"
        onPress={() => void syncEverything()}
      />
      <SettingsRow
        title={settingsMessages.regionTitle}
        subtitle={settingsMessages.regionSubTitle}
        accessibilityLabel="Locale button"
        onPress={() => navigation.navigate('LocaleScreen')}
      />
      <SettingsRow
        title={settingsMessages.backup}
        type="download"
        accessibilityLabel="Backup button"
        onPress={() => void backUp(intl)}
      />
      {authStore.isAuthenticated ? (
        <Row
          clickable
          separator
          accessibilityLabel="Delete account"
          onPress={() => void startAccountDeletion(intl, authStore.sessionToken)}
          left={
            <Text color={isRefreshed ? theme.text.error : undefined}>
              {intl.formatMessage(settingsMessages.accountDeletionRequest)}
            </Text>
          }
        />
      ) : null}
      {isRefreshed ? null : (
        <Row
          clickable
          accessibilityLabel={intl.formatMessage(settingsMessages.logout)}
          onPress={presentLogoutAlert}
          left={<Text>{intl.formatMessage(settingsMessages.logout)}</Text>}
        />
      )}
    </Section>
  );
});
