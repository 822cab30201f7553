/*
 * Shows the provider tiles in two sections, one as in the settings and one as on a document. The
 * settings tiles get no props, while the document tiles take their suppressed state and callbacks
 * from here. That state is local, so it lasts only until the component is mounted anew.
 */
import { useState } from 'react';
import { Colors } from '../../../assets/theme/palettes';
import { HorizontalSeparator, Section } from '../../../components/containers';
import {
  FennimarPaymentsHeader,
  InvoicePaypalBox,
  InvoiceStripeBox,
  SettingsPaypalBox,
  SettingsStripeBox,
} from '../tiles';

/** The providers' tiles as the settings and a document show them. */
export function Tiles() {
  // Kept as "on" but handed down inverted: true here gives paymentSuppressed false.
  const [isPaypalOn, setPaypalOn] = useState(true);
  const [isStripeOn, setStripeOn] = useState(true);
  // There is no invoice to return to in the gallery, so going back does nothing.
  const navigateBackToInvoice = () => undefined;
  return (
    <>
      <Section accessibilityLabel="Settings">
        <FennimarPaymentsHeader backgroundColor={Colors.blue._700} />
        <HorizontalSeparator />
        <SettingsStripeBox />
        <HorizontalSeparator />
        <SettingsPaypalBox />
      </Section>
      <Section accessibilityLabel="Document">
        <FennimarPaymentsHeader />
        <HorizontalSeparator />
        <InvoiceStripeBox
          stripePaymentSuppressed={!isStripeOn}
          onUpdateStripePaymentSuppressed={setStripeOn}
          navigateBackToInvoice={navigateBackToInvoice}
        />
        <HorizontalSeparator />
        <InvoicePaypalBox
          paymentSuppressed={!isPaypalOn}
          onUpdatePaymentSuppressed={setPaypalOn}
          navigateBackToInvoice={navigateBackToInvoice}
        />
      </Section>
    </>
  );
}
