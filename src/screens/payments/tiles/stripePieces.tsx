/*
 * Holds the Stripe parts that the tiles share: the box with its logo, the line on ways to pay, and
 * the warning strip for an account in trouble. The strip looks up its message, link text and event
 * name by status in one table, then on a press reports the event and opens Stripe's status page in
 * the browser.
 */
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { Env } from '../../../config/env';
import { StripeStatusCode } from '../../../domain/payability/stripe';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { PaymentEventComponent } from '../../../payments/accounts/paymentsEvents';
import { StripeLogo } from '../../../payments/kit/brands';
import { PaymentsOnboardText } from '../../../payments/kit/texts';
import { openUrlWithBrowser } from '../../../platform/openUrl';
import { GreyWarningMessage } from './pieces';
import { type BaseBoxProps, TileFrame } from './TileFrame';

export const StripeBaseBox = (props: BaseBoxProps) => (
  <TileFrame {...props} logo={<StripeLogo />} />
);

/** What clients can pay with. */
export const DescriptionText = () => (
  <PaymentsOnboardText>
    {useIntl().formatMessage(paymentsMessage.creditDebitACHAppleAndGooglePay)}
  </PaymentsOnboardText>
);

/**
 * The keys also make up TroubledStatus, so a status added here is accepted by StripeWarning
 * without further changes, and a lookup by that type has an entry.
 */
const warnings = {
  [StripeStatusCode.REJECTED]: {
    message: paymentsMessage.stripeAccountRejected,
    action: paymentsMessage.contactStripe,
    component: PaymentEventComponent.tileRejected,
  },
  [StripeStatusCode.RESTRICTED]: {
    message: paymentsMessage.stripeMoreInfoNeeded,
    action: paymentsMessage.resolve,
    component: PaymentEventComponent.tileRestricted,
  },
  [StripeStatusCode.RESTRICTED_SOON]: {
    message: paymentsMessage.stripeRestrictedSoon,
    action: paymentsMessage.resolve,
    component: PaymentEventComponent.tileRestrictedSoon,
  },
};

export type TroubledStatus = keyof typeof warnings;

/** What Stripe holds against the account, with the way to the page where the user can mend it. */
export const StripeWarning = observer(function StripeWarning({
  status,
  tell,
}: {
  status: TroubledStatus;
  /**
   * Takes the event name as an argument because the strip can stand under a tile that reports
   * another one, such as a tile that is still on while the account is restricted soon.
   */
  tell: (component: PaymentEventComponent) => void;
}) {
  const { formatMessage } = useIntl();
  const { message, action, component } = warnings[status];
  return (
    <GreyWarningMessage
      message={formatMessage(message)}
      actionText={formatMessage(action)}
      action={() => {
        tell(component);
        void openUrlWithBrowser(Env.STRIPE_ACCOUNT_STATUS_URL);
      }}
    />
  );
});
