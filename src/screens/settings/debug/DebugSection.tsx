import { useNavigation } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { masked } from '../../../backend/dumps';
import { Parse } from '../../../backend/parse';
import { forceSessionExpire } from '../../../backend/session';
import { handleSyncError } from '../../../backend/sync/engine';
import { syncStore } from '../../../backend/sync/syncStore';
import { alertMessage } from '../../../components/alerts';
import { ThemedSwitch } from '../../../components/form';
import { Row, Section, StrongRowText } from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import { Env } from '../../../config/env';
import { requestNotificationPermissions } from '../../../delivery/notifications';
import { localeStore } from '../../../i18n/localeStore';
import { copyToClipboard } from '../../../platform/clipboard';
import { getInstallationId } from '../../../platform/installationId';
import { app } from '../../../stores/appStore';
import { authStore } from '../../../stores/authStore';
import { networkingStore } from '../../../stores/networkingStore';
import { toggleDevTools } from './developerActions';

const nobody = { installation: '', user: '', account: '' };

/** Who this installation is to the backend. Test tools read it; people have no use for it. */
function useIdentifiers() {
  const [identifiers, setIdentifiers] = useState(nobody);
  useEffect(() => {
    if (!Env.IS_TESTING) return;
    void (async () => {
      const installation = (await getInstallationId()) ?? '';
      const user = await Parse.User.currentAsync();
      setIdentifiers({
        installation,
        user: user?.id ?? 'no user',
        account: user?.get('account')?.id ?? 'no account',
      });
    })();
  }, []);
  return identifiers;
}

function throwManually(): never {
  throw new Error('Manual crash from settings');
}

/** The last card of the settings, in staging builds alone. */
export const DebugSection = observer(() => {
  const intl = useIntl();
  const { navigate } = useNavigation();
  const { installation, user, account } = useIdentifiers();

  const syncPartially = async () => {
    try {
      const result = await networkingStore.blockWhile(() => syncStore.sync());
      alertMessage({ message: JSON.stringify(result, null, 2), intl });
    } catch (error) {
      handleSyncError(error);
    }
  };

  const actions: {
    title: string;
    label: string;
    onPress: () => unknown;
    isOn?: boolean;
    detail?: string;
  }[] = [
    { title: 'Dev Tools', label: 'Dev tools', onPress: toggleDevTools, isOn: app.showDevTools },
    {
      title: 'Toggle Debug Sync Indicator',
      label: 'Sync indicator',
      onPress: () => app.toggleDebugSyncIndicator(),
      isOn: syncStore.debugSyncIndicator,
    },
    {
      title: 'Partial Sync',
      label: 'Debug sync button',
      onPress: syncPartially,
      detail: syncStore.getLastSyncedText(localeStore.locale, intl),
    },
    {
      title: 'Parse Settings',
      label: 'Parse settings button',
      onPress: () => navigate('ParseSettingsScreen'),
    },
    { title: 'Flags', label: 'Flags button', onPress: () => navigate('FlagsScreen') },
    {
      title: 'AsyncStorage',
      label: 'Async storage button',
      onPress: () => navigate('AsyncStorageScreen'),
    },
    {
      title: 'Request Notification Permissions',
      label: 'Push notification',
      onPress: requestNotificationPermissions,
    },
    { title: 'Crash', label: 'Manual crash', onPress: throwManually },
    { title: 'Expire session', label: 'Force session expire', onPress: forceSessionExpire },
  ];
  const values = [
    { title: 'Session Token', label: 'Session token', value: masked(authStore.sessionToken) },
    { title: 'InstallationId', label: 'Installation id', value: installation },
    { title: 'AccountId', label: 'Account id', value: account, canCopy: true },
    { title: 'UserId', label: 'User id', value: user, canCopy: true },
  ];

  return (
    <Section>
      <Row strong accessibilityLabel="Debug section" left={<StrongRowText>Debug</StrongRowText>} />
      {actions.map(({ title, label, onPress, isOn, detail }) => (
        <Row
          key={title}
          clickable
          separator="top"
          // The switch only shows the state: one tap must act once.
          pointerEvents="none"
          accessibilityLabel={label}
          onPress={() => void onPress()}
          left={<Text>{title}</Text>}
          right={
            isOn === undefined ? (
              <SecondaryText>{detail}</SecondaryText>
            ) : (
              <ThemedSwitch value={isOn} />
            )
          }
        />
      ))}
      {values.map(({ title, label, value, canCopy }) => (
        <Row
          key={title}
          separator="top"
          accessibilityLabel={label}
          left={
            <>
              <Text>{title}</Text>
              <SecondaryText
                selectable
                onPress={canCopy ? () => void copyToClipboard(value) : undefined}
              >
                {value}
              </SecondaryText>
            </>
          }
        />
      ))}
    </Section>
  );
});
