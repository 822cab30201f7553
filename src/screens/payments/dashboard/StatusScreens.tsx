import { type ReactNode, useEffect } from 'react';
import { useIntl } from 'react-intl';
import { Image, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import graphic from '../../../assets/payments/payments-dashboard-graphic.png';
import { NavigationIcon } from '../../../components/icons';
import { InverseText, shrinkToFit, Text } from '../../../components/text';
import { styled, useTheme } from '../../../components/theme';
import { Env } from '../../../config/env';
import type { MessageDefinition } from '../../../i18n/messages/defineMessages';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { OnboardOrigin } from '../../../payments/accounts/onboardOrigin';
import {
  PaymentEventComponent,
  trackPaymentsViewedEvent,
} from '../../../payments/accounts/paymentsEvents';
import { openLandingPage } from '../../../payments/accounts/providerPages';
import { openUrlWithBrowser } from '../../../platform/openUrl';
import {
  CenteredText,
  FlexContainer,
  FullScreenView,
  FullSizeView,
  LargeTitle,
  useFocusBackHandler,
} from './views';

/** The user leaves by the tab bar or to the settings; there is nothing to go back to. */
function useStatusScreen(component: PaymentEventComponent): void {
  useFocusBackHandler(() => true);
  useEffect(() => {
    trackPaymentsViewedEvent({ component, source: OnboardOrigin.mobilePaymentsDashboard });
  }, [component]);
}

const startSetup = () => void openLandingPage();
const openAccountStatus = () => void openUrlWithBrowser(Env.STRIPE_ACCOUNT_STATUS_URL);

const SetupButton = ({ onPress, children }: { onPress: () => void; children: ReactNode }) => {
  const { colorPrimary } = useTheme();
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={[styles.setup, { backgroundColor: colorPrimary }]}
    >
      <InverseText ref={shrinkToFit} numberOfLines={1} adjustsFontSizeToFit>
        {children}
      </InverseText>
    </Pressable>
  );
};

/** Two bands with a curved lower edge, stretched to the given size. */
function PaymentsGradientBackground({ style }: { style: object }) {
  const { colorPrimary } = useTheme();
  return (
    <Svg viewBox="0 0 375 179" preserveAspectRatio="none" fill="none" style={style}>
      <Path d="M0 10H375V139Q187.5 219 0 139Z" fill="#657DF7" />
      <Path d="M0 0H375V129Q187.5 209 0 129Z" fill={colorPrimary} />
    </Svg>
  );
}

const TagText = styled(Text, theme => ({
  fontSize: theme.text.size.small,
  fontWeight: '500',
  textAlign: 'center',
}));

const tags = [
  [paymentsMessage.secureFraudProtectedPayments, paymentsMessage.lowOrNoFees],
  [paymentsMessage.looksLikeAPro, paymentsMessage.clickToPayInvoices, paymentsMessage.freeToSetup],
];

/** For those who haven't begun with any provider. */
export function PaymentsDashboardInitial() {
  const { formatMessage } = useIntl();
  const { height } = useWindowDimensions();
  useStatusScreen(PaymentEventComponent.tileInitial);
  return (
    <FullSizeView contentContainerStyle={styles.initial}>
      <PaymentsGradientBackground style={styles.backdrop} />
      <Image
        source={graphic}
        resizeMode="contain"
        style={{ width: '100%', height: 0.43 * height }}
      />
      <LargeTitle role="heading">{formatMessage(paymentsMessage.getPaidFaster)}</LargeTitle>
      <CenteredText>{formatMessage(paymentsMessage.hassleFreePayments)}</CenteredText>
      <SetupButton onPress={startSetup}>Set Up Payments</SetupButton>
      <View style={styles.tagGrid}>
        {tags.map((row, index) => (
          <View key={index} style={styles.tagRow}>
            {row.map(message => (
              <View key={message.id} style={styles.tag}>
                <TagText>{formatMessage(message)}</TagText>
              </View>
            ))}
          </View>
        ))}
      </View>
    </FullSizeView>
  );
}

interface Status {
  title?: MessageDefinition;
  body: MessageDefinition;
  button: MessageDefinition;
  onPress: () => void;
  component: PaymentEventComponent;
}

const statusScreen = ({ title, body, button, onPress, component }: Status) =>
  function PaymentsStatusScreen() {
    const { formatMessage } = useIntl();
    const { colorPrimary } = useTheme();
    useStatusScreen(component);
    return (
      <FullScreenView>
        <FlexContainer>
          <NavigationIcon name="payment-global-nav" size={64} color={colorPrimary} />
          {title ? <LargeTitle role="heading">{formatMessage(title)}</LargeTitle> : null}
          <CenteredText>{formatMessage(body)}</CenteredText>
          <SetupButton onPress={onPress}>{formatMessage(button)}</SetupButton>
        </FlexContainer>
      </FullScreenView>
    );
  };

export const PaymentsDashboardPending = statusScreen({
  title: paymentsMessage.finishSettingUpPayments,
  body: paymentsMessage.youreAlmostReady,
  button: paymentsMessage.finishSetUpPayments,
  onPress: startSetup,
  component: PaymentEventComponent.tilePending,
});
export const PaymentsDashboardRejected = statusScreen({
  body: paymentsMessage.stripeRejected,
  button: paymentsMessage.contactStripe,
  onPress: openAccountStatus,
  component: PaymentEventComponent.tileRejected,
});
export const PaymentsDashboardRestricted = statusScreen({
  body: paymentsMessage.stripeRestricted,
  button: paymentsMessage.resolve,
  onPress: openAccountStatus,
  component: PaymentEventComponent.tileRestricted,
});

const styles = StyleSheet.create({
  initial: { alignItems: 'center', gap: 16, paddingBottom: 24, paddingHorizontal: 16 },
  backdrop: { position: 'absolute', top: 0, left: 0, right: 0, width: '100%', height: '28%' },
  setup: {
    width: 180,
    height: 50,
    borderRadius: 25,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  tagGrid: { width: '100%', maxWidth: 600, gap: 8 },
  tagRow: { flexDirection: 'row', flexWrap: 'wrap', width: '100%', gap: 8 },
  tag: {
    flexGrow: 1,
    maxWidth: '100%',
    padding: 8,
    borderWidth: 2,
    borderStyle: 'dotted',
    borderColor: '#93c5fd',
    borderRadius: 8,
    backgroundColor: '#ffffff',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
