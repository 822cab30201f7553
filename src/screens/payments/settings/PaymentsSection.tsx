/*
 * Draws the payments block of the settings: a header, a tile per provider and the options, parted
 * by separators. The outer component decides whether the block appears, and the inner one mounts
 * only then, so its onboarding claim is made only for a block that is shown. Stripe comes above
 * PayPal and depends on a flag, while PayPal has no condition of its own here.
 */
import { observer } from 'mobx-react-lite';
import { Colors } from '../../../assets/theme/palettes';
import { HorizontalSeparator, Section } from '../../../components/rows';
import { OnboardOrigin } from '../../../payments/accounts/onboardOrigin';
import { PaymentsPlace, useOnboardOrigin } from '../../../payments/accounts/onboardOriginClaims';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import {
  useIsPaymentsEnabled,
  useIsPaypalVStripeVariantFlagEnabled,
} from '../../../payments/kit/flags';
import { FennimarPaymentsHeader, SettingsPaypalBox, SettingsStripeBox } from '../tiles';
import { PaymentsOptionsSection } from './PaymentsOptionsSection';

/** Online payments in the settings, for users to whom some provider is open. */
export const PaymentsSection = observer(function PaymentsSection() {
  const isEnabled = useIsPaymentsEnabled();
  return isEnabled && paymentsStore.isAnyPaymentsProviderEligible ? (
    <RedesignedPaymentSection />
  ) : null;
});

function RedesignedPaymentSection() {
  const withStripe = useIsPaypalVStripeVariantFlagEnabled();
  // Names the same origin as PaymentsPlace below; keep the two equal, so that both speak of the
  // mobile settings.
  useOnboardOrigin(OnboardOrigin.mobileSettings);
  return (
    <PaymentsPlace value={OnboardOrigin.mobileSettings}>
      <Section>
        <FennimarPaymentsHeader backgroundColor={Colors.blue._700} />
        <HorizontalSeparator />
        {withStripe ? (
          <>
            <SettingsStripeBox />
            <HorizontalSeparator />
          </>
        ) : null}
        <SettingsPaypalBox />
        <HorizontalSeparator />
        <PaymentsOptionsSection />
      </Section>
    </PaymentsPlace>
  );
}
