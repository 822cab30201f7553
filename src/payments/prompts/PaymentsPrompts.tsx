import {
  PaymentsCurrencyMismatchFixModal,
  PaymentsCurrencyMismatchModal,
} from './currencyMismatch';
import { PaypalEnablingModal, StripeEnablingModal } from './enabling';
import { LearnMoreModal } from './LearnMoreModal';
import { OnlinePaymentPreviewModal } from './OnlinePaymentPreviewModal';
import { PaypalModal } from './PaypalModal';
import { PaymentsQRCodeModal, PaymentsUnbrandedUpgradeModal } from './promotions';
import { StripeModal } from './StripeModal';
import { SurchargeEnableForAllInvoicesModal } from './SurchargeEnableForAllInvoicesModal';

/** All but the reminder, which gives way to the More sheet. Of several raised together the last one shows. */
export const PaymentsPrompts = () => (
  <>
    <PaymentsUnbrandedUpgradeModal />
    <PaymentsQRCodeModal />
    <SurchargeEnableForAllInvoicesModal />
    <PaypalModal />
    <StripeModal />
    <LearnMoreModal />
    <PaypalEnablingModal />
    <StripeEnablingModal />
    <OnlinePaymentPreviewModal />
    <PaymentsCurrencyMismatchModal />
    <PaymentsCurrencyMismatchFixModal />
  </>
);
