import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { uploadBackup } from '../../backend/diagnosticUploads';
import { getSyncData, getSyncStatus } from '../../backend/sync/engine';
import { alertMessage } from '../../components/alerts';
import { HeaderBackButton } from '../../components/buttons';
import { ScreenBackground, ScreenScrollView } from '../../components/containers';
import { Icon } from '../../components/icons';
import { Row, Section, StrongRowText } from '../../components/rows';
import { succeeds } from '../../components/succeeds';
import { SecondaryText, Text } from '../../components/text';
import { useTheme } from '../../components/theme';
import { Env } from '../../config/env';
import { settingsMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import type { ScreenProps } from '../../navigation/routes';
import { legacyInstallation } from '../../platform/legacyInstallation';
import { networkingStore } from '../../stores/networkingStore';

export const aboutNavigationOptions = ({
  navigation,
}: Pick<ScreenProps<'AboutScreen'>, 'navigation'>) => ({
  title: staticIntl.formatMessage(settingsMessages.about),
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton
      accessibilityLabel="About back"
      testID="aboutBackButton"
      onPress={() => navigation.goBack()}
    />
  ),
});

const tables = ['invoice', 'setting', 'client', 'photo', 'item', 'msg', 'expense'] as const;

/** What the server finds wrong with the account's records. The latest question alone is answered. */
function useSyncStatus() {
  const [state, setState] = useState<{ isFetching: boolean; errors?: string[] }>({
    isFetching: false,
  });
  const latest = useRef(0);
  useEffect(() => () => void latest.current++, []);
  const ask = async () => {
    const question = ++latest.current;
    setState({ isFetching: true });
    const status = await getSyncStatus();
    if (question === latest.current) {
      setState({ isFetching: false, errors: status && (status.errors ?? []) });
    }
  };
  return { ...state, ask };
}

function useHasLegacyData(): boolean {
  const [hasData, setHasData] = useState(false);
  useEffect(() => {
    legacyInstallation.getSessionToken().then(
      session => setHasData(Boolean(session)),
      () => undefined,
    );
  }, []);
  return hasData;
}

/** The app's version, and how its records stand beside the server's. */
export function AboutScreen() {
  const intl = useIntl();
  const text = intl.formatMessage;
  const { strong } = useTheme().sectionCards.row;
  const [syncData] = useState(getSyncData);
  const { isFetching, errors, ask } = useSyncStatus();
  const hasLegacyData = useHasLegacyData();
  const hasSucceeded = errors?.length === 0;

  const uploadLegacyData = () =>
    succeeds(
      () =>
        networkingStore.blockWhile(async () => {
          const path = await legacyInstallation.getDatabases();
          if (!path) return;
          await uploadBackup(path);
          alertMessage({ message: 'Legacy Data Uploaded', intl });
        }),
      intl,
    );

  return (
    <ScreenBackground>
      <ScreenScrollView>
        <Section>
          <Row
            strong
            testID="appVersionHeadingRow"
            left={<StrongRowText>{text(settingsMessages.appVersion)}</StrongRowText>}
          />
          <Row testID="appVersionRow" left={<Text>{Env.APP_VERSION}</Text>} />
        </Section>
        <Section>
          <Row
            strong
            clickable
            testID="syncInfoButton"
            accessibilityLabel={`Sync info button${hasSucceeded ? ' (succeeded)' : ''}`}
            onPress={() => void ask()}
            left={<StrongRowText>{text(settingsMessages.syncInfo)}</StrongRowText>}
            right={
              isFetching ? (
                <StrongRowText>{`${text(settingsMessages.fetching)}...`}</StrongRowText>
              ) : hasSucceeded ? (
                <Icon name="logo" size={20} color={strong.color} />
              ) : undefined
            }
          />
          {tables.map((name, index) => (
            <Row
              key={name}
              testID="syncDataRow"
              separator={index < tables.length - 1}
              left={<Text>{name.toUpperCase()}</Text>}
              right={
                <>
                  <Text>{syncData[name]?.count ?? 0}</Text>
                  <SecondaryText>{syncData[name]?.updated}</SecondaryText>
                </>
              }
            />
          ))}
        </Section>
        {errors?.length ? (
          <Section>
            <Row
              strong
              testID="issuesHeadingRow"
              left={<StrongRowText>{text(settingsMessages.syncIssues)}</StrongRowText>}
            />
            {errors.map((error, index) => (
              <Row
                key={`${index} ${error}`}
                testID="issuesRow"
                separator={index < errors.length - 1}
                left={<Text>{error}</Text>}
              />
            ))}
          </Section>
        ) : null}
        {hasLegacyData ? (
          <Section>
            <Row
              strong
              testID="legacyHeadingRow"
              left={<StrongRowText>{text(settingsMessages.legacy)}</StrongRowText>}
            />
            <Row
              clickable
              testID="uploadLegacyData"
              accessibilityLabel="Upload legacy data"
              onPress={() => void uploadLegacyData()}
              left={<Text>{text(settingsMessages.uploadLegacyData)}</Text>}
            />
          </Section>
        ) : null}
      </ScreenScrollView>
    </ScreenBackground>
  );
}
