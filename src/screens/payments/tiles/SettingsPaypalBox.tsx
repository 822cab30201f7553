import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { HorizontalSeparator } from '../../../components/containers';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { PaymentsProviderNames } from '../../../payments/accounts/paymentMethods';
import { PaymentEventComponent, PaymentProvider } from '../../../payments/accounts/paymentsEvents';
import { paymentsStore, paypalStore } from '../../../payments/accounts/paymentsStore';
import { openPaypalDashboard } from '../../../payments/accounts/providerPages';
import { navigateTo } from '../../../seams/navigation';
import { DescriptionText, PaypalBaseBox, PaypalUpgradeACHFooter } from './paypalPieces';
import { PaypalCurrencyMismatchBox, PaypalTile } from './paypalTiles';
import { succeedsOnline } from '../../../payments/kit/serviceFailures';
import { ManageAccountButton, SettingsAccountDetailsSection } from './pieces';
import { AcceptingIcon, TileSwitch } from './TileFrame';
import { useTileEvents } from './useTileEvents';

const provider = PaymentProvider.paypal;

const componentOf = (isOn: boolean) =>
  isOn ? PaymentEventComponent.tileGlobalEnabled : PaymentEventComponent.tileGlobalDisabled;

/** Switches PayPal for all documents: on at once, off by way of a screen that offers a pause instead. */
export const PaypalAcceptingBox = observer(function PaypalAcceptingBox({
  disabled,
}: {
  disabled?: boolean;
}) {
  const isOn = paypalStore.isPaypalEnabled;
  const tell = useTileEvents(provider, componentOf(isOn));
  const toggle = () => {
    if (isOn) navigateTo('PaymentsConfirm');
    else {
      void succeedsOnline(() =>
        paymentsStore.updatePaymentProviderEnabledWithPaymentMethods(
          true,
          PaymentsProviderNames.PAYPAL,
        ),
      );
    }
    tell(componentOf(!isOn));
  };
  return (
    <>
      <PaypalBaseBox
        icon={<AcceptingIcon />}
        actionElement={
          <TileSwitch provider={provider} isOn={isOn} onPress={disabled ? undefined : toggle} />
        }
        onPress={toggle}
        description={<DescriptionText />}
        separator
        bottomContent={
          <SettingsAccountDetailsSection
            email={paypalStore.paypalAccountEmail}
            merchantId={paypalStore.paypalMerchantId}
            currency={paypalStore.paypalAccountCurrency}
          />
        }
      />
      <PaypalUpgradeACHFooter />
    </>
  );
});

export const ManagePaypalAccount = observer(function ManagePaypalAccount() {
  const { formatMessage } = useIntl();
  const tell = useTileEvents(provider, PaymentEventComponent.manageAccount);
  return (
    <ManageAccountButton
      manageAccountText={formatMessage(paymentsMessage.managePaypalAccount)}
      handlePress={() => {
        tell();
        void openPaypalDashboard();
      }}
    />
  );
});

export const PaypalSettingsAcceptingBox = observer(function PaypalSettingsAcceptingBox() {
  const hasMismatch = paypalStore.isPaypalEnabled && paypalStore.hasPaypalCurrencyMismatch;
  return (
    <>
      {hasMismatch ? <PaypalCurrencyMismatchBox /> : <PaypalAcceptingBox />}
      <HorizontalSeparator />
      <ManagePaypalAccount />
    </>
  );
});

/** PayPal in the settings. */
export const SettingsPaypalBox = () => <PaypalTile accepting={<PaypalSettingsAcceptingBox />} />;
