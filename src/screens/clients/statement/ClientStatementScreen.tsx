import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { LoaderOverlay } from '../../../components/banners';
import { HeaderBackButton, HeaderButton, SecondaryButton } from '../../../components/buttons';
import { ScreenSafeBackground } from '../../../components/containers';
import { Html } from '../../../components/Html';
import { Icon } from '../../../components/icons';
import { Section } from '../../../components/rows';
import { Text } from '../../../components/text';
import { Env } from '../../../config/env';
import { getUriWithParams } from '../../../config/urls';
import { exportClientStatementShare } from '../../../delivery/exportActions';
import { networkFailureText } from '../../../diagnostics/failureText';
import { logError } from '../../../diagnostics/logError';
import { dateToString } from '../../../domain/dateTexts';
import { errorMessages, invoiceMessages } from '../../../i18n/messages';
import { staticIntl } from '../../../i18n/staticIntl';
import { getClientByRemoteId } from '../../../models/clients';
import type { ScreenProps } from '../../../navigation/routes';
import { authStore } from '../../../stores/authStore';
import { statementStore } from './statementStore';
import { useLoadHtmlStatement } from './useLoadHtmlStatement';

type Props = ScreenProps<'ClientStatementScreen'>;

export const clientStatementNavigationOptions = ({ navigation }: Pick<Props, 'navigation'>) => ({
  title: staticIntl.formatMessage(invoiceMessages.clientStatementTitle),
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton accessibilityLabel="Client back" onPress={() => navigation.goBack()} />
  ),
  headerRight: () => (
    <HeaderButton
      iconName="sliders"
      accessibilityLabel="Client statement filters"
      onPress={() => statementStore.setShouldShowClientStatementFiltersDialog(true)}
    />
  ),
});

const reasons = {
  refused: invoiceMessages.clientStatementError,
  failed: errorMessages.errorHasOccurred,
};

/** What a client was asked for, paid and still owes, on a page that the backend makes. */
export const ClientStatementScreen = observer(({ navigation, route: { params } }: Props) => {
  const intl = useIntl();
  const { remoteId } = params;
  const client = getClientByRemoteId(remoteId);
  const { from, to, customerStatementType: type } = statementStore.clientStatementFilters;
  const [startDate, endDate] = [dateToString(from), dateToString(to)];
  const { html, isLoading, errorMsg } = useLoadHtmlStatement(
    getUriWithParams(`${Env.APP_URL}/clients/statement?`, {
      sessionToken: authStore.sessionToken,
      startDate,
      endDate,
      type,
      clientRemoteId: remoteId,
    }),
  );

  const isMissing = !client;
  useEffect(() => {
    // A web address leads here too.
    if (!isMissing) {
      statementStore.setClientStatementRemoteId(remoteId);
      return;
    }
    void logError(new Error(`Client not found for remoteId: ${remoteId}`), 'client');
    navigation.goBack();
  }, [isMissing, remoteId, navigation]);

  const content = () => {
    if (isLoading || !client) return <LoaderOverlay />;
    if (errorMsg) {
      return (
        <View style={styles.trouble}>
          <Icon name="inbox" size={90} type="secondary" />
          <Text style={styles.message}>
            {errorMsg === 'offline' ? networkFailureText() : intl.formatMessage(reasons[errorMsg])}
          </Text>
        </View>
      );
    }
    return (
      <>
        <View style={styles.page}>
          <Html
            testID="clientStatementWebView"
            accessibilityLabel={intl.formatMessage(invoiceMessages.clientStatementTitle)}
            html={html ?? ''}
          />
        </View>
        <Section>
          <SecondaryButton
            accessibilityLabel="Client statement share button"
            onPress={() =>
              void exportClientStatementShare({ client, startDate, endDate, type, intl })
            }
          >
            {intl.formatMessage(invoiceMessages.shareClientStatement)}
          </SecondaryButton>
        </Section>
      </>
    );
  };
  return (
    <ScreenSafeBackground accessibilityLabel="Client statement preview">
      {content()}
    </ScreenSafeBackground>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, maxHeight: 500, margin: 10 },
  trouble: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'white' },
  message: { textAlign: 'center', margin: 16 },
});
