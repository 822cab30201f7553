import { Spinner } from '../../../components/banners';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { useIntl } from 'react-intl';
import { BorderButton, HeaderBackButton, SecondaryButton } from '../../../components/buttons';
import { Row, ScreenScrollView, Section, StrongRowText } from '../../../components/containers';
import { KeptFromRow, ThemedSwitch } from '../../../components/form';
import { BoldText, LargeSecondaryText, OutlineButtonText, Text } from '../../../components/text';
import { showIntercom } from '../../../diagnostics/supportChat';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { formatISOStringToLocalDate } from '../../../i18n/formatting';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import { settingsMessages } from '../../../i18n/messages/settingsMessages';
import { staticIntl } from '../../../i18n/staticIntl';
import type { ScreenOptions } from '../../../navigation/routes';
import { PaymentsProviderNames } from '../../../payments/accounts/paymentMethods';
import { paymentsStore, paypalStore } from '../../../payments/accounts/paymentsStore';
import { openManageAccount } from '../../../payments/accounts/providerPages';
import {
  getDetailsTextForPOPending,
  getPOEmail,
  getPOPendingOrders,
} from '../../../payments/kit/pendingOrders';
import { succeedsOnline } from '../../../payments/kit/serviceFailures';
import { IconType, PaymentDetailsLayout } from '../../../payments/kit/settingLayouts';
import { useRefreshPaymentSettingsOnMount } from '../../../payments/kit/usePaypalAccount';
import { navigateTo, navigateToSettings } from '../../../seams/navigation';
import { networkingStore } from '../../../stores/networkingStore';

export const paymentsScreenNavigationOptions: ScreenOptions<'PaymentsScreen'> = ({
  navigation,
}) => ({
  title: staticIntl.formatMessage(settingsMessages.paymentsSettings),
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton
      accessibilityLabel="Payments back"
      testID="Payments back"
      onPress={() => navigation.goBack()}
    />
  ),
});

/** The state of the user's PayPal account, and what can be done about it. */
export const PaymentsScreen = observer(function PaymentsScreen() {
  const [isLoading] = useRefreshPaymentSettingsOnMount();
  const { formatMessage } = useIntl();
  const { paypal } = paypalStore.paypalStatus;
  const isNothingToShow = !isLoading && !paypal;
  useEffect(() => {
    // An address may lead here where PayPal isn't offered; the settings show what is.
    if (isNothingToShow) navigateToSettings();
  }, [isNothingToShow]);
  if (isLoading || !paypal) {
    return (
      <ScreenScrollView>
        <Section>
          <Row style={{ alignItems: 'center' }}>
            <Spinner />
          </Row>
        </Section>
      </ScreenScrollView>
    );
  }
  if (!paypalStore.isPaypalEnabled) {
    return (
      <Layout
        label={paypalStore.isPaypalPaused ? 'Payments Paused Screen' : 'Payments Disabled Screen'}
        title={
          paypalStore.isPaypalPaused
            ? formatMessage(settingsMessages.paymentsPausedUntilTitle, {
                date: formatISOStringToLocalDate(String(paypal.disableExpiresAfter)),
              })
            : formatMessage(settingsMessages.paymentsOffTitle)
        }
        body={formatMessage(settingsMessages.paymentsOff)}
        action={<ManageAccountAction />}
      />
    );
  }
  if (paypalStore.isPaypalClosed) {
    return (
      <Layout
        label="Payments Closed Screen"
        title={formatMessage(settingsMessages.paymentsSetupIncompleteTitle)}
        body={formatMessage(settingsMessages.paymentsClosed)}
        action={<ContactSupportAction />}
      />
    );
  }
  if (paypalStore.isPaypalAcceptingAndEnabled) {
    return (
      <Layout
        title={formatMessage(settingsMessages.paymentsSetupCompleteTitle)}
        body={formatMessage(settingsMessages.paymentsSetupComplete)}
        iconType={IconType.SUCCESS}
        action={<ManageAccountAction />}
      />
    );
  }
  return (
    <Layout
      title={formatMessage(settingsMessages.paymentsSetupIncompleteTitle)}
      body={getDetailsTextForPOPending({
        progressiveOnboardingPendingOrders: getPOPendingOrders(paypal),
        progressiveOnboardingEmail: getPOEmail(paypal),
      })}
      action={<ManageAccountAction />}
    />
  );
});

interface LayoutProps {
  label?: string;
  title: string;
  body: string;
  iconType?: IconType;
  action: ReactNode;
}

const Layout = observer(function Layout({
  label,
  title,
  body,
  iconType = IconType.WARNING,
  action,
}: LayoutProps) {
  const { formatMessage } = useIntl();
  const { paypalAccountEmail, paypalMerchantId } = paypalStore;
  return (
    <ScreenScrollView accessibilityLabel={label}>
      <Section>
        {paypalAccountEmail ? (
          <>
            <Row
              strong
              separator
              left={
                <StrongRowText>
                  {formatMessage(settingsMessages.paymentsPaypalAccount)}
                </StrongRowText>
              }
            />
            <Row separator left={<LargeSecondaryText>{paypalAccountEmail}</LargeSecondaryText>} />
          </>
        ) : null}
        {paypalMerchantId ? (
          <Row
            separator
            left={<Text>{formatMessage(settingsMessages.paymentsPaypalAccountId)}</Text>}
            right={<LargeSecondaryText>{paypalMerchantId}</LargeSecondaryText>}
          />
        ) : null}
        <PaymentToggleRow />
        <Row left={<BoldText>{title}</BoldText>} />
        <PaymentDetailsLayout label="Payment status" iconType={iconType} message={body} />
        <Row>{action}</Row>
      </Section>
    </ScreenScrollView>
  );
});

/** Going off asks first, and offers a pause. */
function switchPaypal(): void {
  const { isPaypalEnabled } = paypalStore;
  void trackEvent({
    name: 'paypal-settingsList-toggleSwitchedOn',
    meta: { value: isPaypalEnabled },
  });
  if (isPaypalEnabled) navigateTo('PaymentsConfirm');
  else {
    // With its payment methods, which a pause or a turn-off has blocked.
    void succeedsOnline(() =>
      networkingStore.blockWhile(() =>
        paymentsStore.updatePaymentProviderEnabledWithPaymentMethods(
          true,
          PaymentsProviderNames.PAYPAL,
        ),
      ),
    );
  }
}

const PaymentToggleRow = observer(function PaymentToggleRow() {
  const { formatMessage } = useIntl();
  return (
    <Row
      clickable
      separator
      centerRight
      accessibilityLabel="Accept payments button"
      // The switch itself is what the keyboard reaches.
      tabIndex={-1}
      onPress={switchPaypal}
      left={<Text>{formatMessage(settingsMessages.paymentsAcceptPayments)}</Text>}
      right={
        <KeptFromRow>
          <ThemedSwitch
            value={paypalStore.isPaypalEnabled}
            accessibilityLabel="Payments toggle"
            onValueChange={switchPaypal}
          />
        </KeptFromRow>
      }
    />
  );
});

function manageAccount(): void {
  const { paypal } = paypalStore.paypalStatus;
  const orders = getPOPendingOrders(paypal);
  void trackEvent({
    name: 'paypal-manageAccount-clicked',
    meta: {
      paypalStatus: paypal?.paypalStatus,
      ...(orders.length > 0 && {
        progressiveOnboardingPendingOrders: orders.map(({ orderId }) => orderId),
      }),
    },
  });
  void openManageAccount('manage_account');
}

function ManageAccountAction() {
  const { formatMessage } = useIntl();
  return (
    <SecondaryButton flex accessibilityLabel="Manage paypal button" onPress={manageAccount}>
      {formatMessage(settingsMessages.paymentsManagePaypal)}
    </SecondaryButton>
  );
}

function ContactSupportAction() {
  const { formatMessage } = useIntl();
  return (
    <BorderButton
      flex
      accessibilityLabel="Contact support button"
      onPress={() => void showIntercom()}
    >
      <OutlineButtonText style={{ textTransform: 'uppercase' }}>
        {formatMessage(onboardingMessages.contactSupport)}
      </OutlineButtonText>
    </BorderButton>
  );
}
