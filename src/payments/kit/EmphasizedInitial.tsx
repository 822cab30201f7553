import { Row } from '../../components/containers';
import { PaymentsCtaName, PaymentsCtaType, PaymentsFeature } from '../accounts/paymentsEvents';
import { PaymentsButton } from './buttons';
import { PaymentsIcons } from './PaymentsIcons';
import { LinkTextSmall11, LinkTextSmall12, SecondaryTextSmall11, TextSmall12 } from './texts';
import { CenteredRow, PaddedSection } from './views';

interface InvitationEvent {
  feature: PaymentsFeature;
  ctaName: PaymentsCtaName;
  ctaType: PaymentsCtaType;
}

interface InvitationProps {
  connectToPayPal(event: InvitationEvent): void;
  goToLandingPage(event: InvitationEvent): void;
}

const invited = (ctaName: PaymentsCtaName, ctaType: PaymentsCtaType): InvitationEvent => ({
  feature: PaymentsFeature.EMPATHIZE_PP_PAYMENTS,
  ctaName,
  ctaType,
});

/** Invites users without a PayPal connection to make one. */
export const EmphasizedInitial = ({ connectToPayPal, goToLandingPage }: InvitationProps) => (
  <PaddedSection>
    <Row>
      <TextSmall12 style={{ flex: 1 }}>
        Connect a PayPal account to accept payments by credit card, debit card, and PayPal.{' '}
        <LinkTextSmall12
          onPress={() => goToLandingPage(invited(PaymentsCtaName.LEARN_MORE, PaymentsCtaType.LINK))}
        >
          Learn more.
        </LinkTextSmall12>
      </TextSmall12>
    </Row>
    <Row>
      <PaymentsButton
        title="Connect PayPal account"
        onPress={() =>
          connectToPayPal(invited(PaymentsCtaName.CONNECT_PP_ACCOUNT, PaymentsCtaType.BUTTON))
        }
      />
    </Row>
    <CenteredRow>
      <SecondaryTextSmall11
        textAlign="center"
        style={{ flex: 1 }}
        onPress={() =>
          connectToPayPal(invited(PaymentsCtaName.CREATE_PP_ACCOUNT, PaymentsCtaType.LINK))
        }
      >
        Don't have a PayPal account? <LinkTextSmall11>Create one.</LinkTextSmall11>
      </SecondaryTextSmall11>
    </CenteredRow>
    <Row>
      <PaymentsIcons />
    </Row>
  </PaddedSection>
);
