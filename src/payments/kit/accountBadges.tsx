import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import {
  isPaymentsEnabledFlagEnabled,
  isPaypalVStripeVariantFlagEnabled,
  useFlags,
} from '../../diagnostics/flags';
import { Badge } from '../../components/banners';
import { setIconBadge } from '../../platform/iconBadge';
import { app as appStore } from '../../stores/appStore';
import { paymentsStore } from '../accounts/paymentsStore';

/** Whether the user could set up online payments and hasn't. */
export function isEligibleForPaymentNotificationBadge(): boolean {
  if (!isPaymentsEnabledFlagEnabled()) return false;
  const { paypalStore, stripeStore } = paymentsStore;
  const isPaypalOpen = paypalStore.isPaypalOnboardingAvailable;
  return isPaypalVStripeVariantFlagEnabled()
    ? isPaypalOpen && stripeStore.isStripeOnboardingAvailable
    : isPaypalOpen;
}

function usePaymentNotification(): boolean {
  // The answer also changes with these, which no store tells.
  useFlags(['payments_enabled', 'paypal_v_stripe_variant']);
  return isEligibleForPaymentNotificationBadge();
}

interface AccountBadgeProps {
  style?: StyleProp<ViewStyle>;
  app: { readonly isOutdated: boolean };
}

/** How many things wait in the settings; the app's icon shows the same number. */
export const SettingsBadgeComponent = ({ app, style }: AccountBadgeProps) => {
  const count = Number(usePaymentNotification()) + Number(app.isOutdated);
  useEffect(() => {
    // An icon without its number is no harm.
    setIconBadge(count).catch(() => undefined);
  }, [count]);
  return count > 0 ? (
    <Badge value={count} style={style} accessibilityLabel="Settings Badge" />
  ) : null;
};

export const PaymentsBadgeComponent = ({ style }: Partial<AccountBadgeProps>) =>
  usePaymentNotification() ? (
    <Badge style={style} testID="paymentsBadge" accessibilityLabel="Payments Badge" />
  ) : null;

const ObservedSettingsBadge = observer(SettingsBadgeComponent);

export const SettingsBadge = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <ObservedSettingsBadge app={appStore} style={style} />
);
export const PaymentsBadge = observer(PaymentsBadgeComponent);
