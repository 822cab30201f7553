import { useState } from 'react';
import { useIntl } from 'react-intl';
import { ThemedSwitch } from '../../../components/form';
import { Row, Section, SectionTitleText } from '../../../components/rows';
import { BoldSecondaryText, SecondaryText } from '../../../components/text';
import { useTheme } from '../../../components/theme';
import { useFlags } from '../../../diagnostics/flags';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { invoiceMessages } from '../../../i18n/messages';
import { PaymentsEvent } from '../../../payments/accounts/paymentsEvents';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { getEligibleProviders } from '../../../payments/accounts/providerPages';
import { dialogsStore } from '../../../stores/dialogsStore';

interface Props {
  acornFinancing: boolean | null | undefined;
  onPressAcornFinancing: (value: boolean) => void;
}

const useAcornFinancingMobile = () =>
  useFlags(['acorn_financing_mobile']).acorn_financing_mobile.enabled;

/** Whether this estimate offers its client to pay by instalments. */
export const AcornFinancingSection = (props: Props) =>
  useAcornFinancingMobile() ? <FinancingSwitch {...props} /> : null;

function FinancingSwitch({ acornFinancing, onPressAcornFinancing }: Props) {
  const { formatMessage } = useIntl();
  const { text } = useTheme();
  const [isOn, setOn] = useState(acornFinancing ?? false);
  const title = formatMessage(invoiceMessages.acornFeatureTitle);

  const toggle = (value: boolean) => {
    setOn(value);
    onPressAcornFinancing(value);
    const { isStripeEligible } = paymentsStore.stripeStore;
    const { isPaypalEligible } = paymentsStore.paypalStore;
    void trackEvent({
      name: PaymentsEvent.PAYMENTS_CTA,
      meta: {
        eligiblePaymentProviders: getEligibleProviders({ isStripeEligible, isPaypalEligible }),
        action: 'toggle-financing-estimate',
        ctaValue: value,
      },
    });
  };

  return (
    <Section>
      <Row
        left={<SectionTitleText>{title}</SectionTitleText>}
        right={<ThemedSwitch accessibilityLabel={title} value={isOn} onValueChange={toggle} />}
        footer={
          <SecondaryText>
            {formatMessage(invoiceMessages.acornFeatureDesc)}
            <BoldSecondaryText
              role="link"
              color={text.link}
              onPress={() => dialogsStore.setShouldShowAcornFinancingModal(true)}
            >
              {formatMessage(invoiceMessages.acornLearnMore)}
            </BoldSecondaryText>
          </SecondaryText>
        }
      />
    </Section>
  );
}
