import type { Maybe } from '../../domain/universalInvoice';
import { formatCurrency } from '../../i18n/formatting';
import { settingsMessages } from '../../i18n/messages/settingsMessages';
import { staticIntl } from '../../i18n/staticIntl';
import { getInvoiceByRemoteId } from '../../models/documents/record';
import type { PaypalAccount, PaypalPendingOrder } from '../accounts/PaypalStore';

// Clients may pay before the user's PayPal account is set up; the money waits for the user to claim it.

export const getPOPendingOrders = (account: Maybe<PaypalAccount>): PaypalPendingOrder[] => {
  const orders = account?.progressiveOnboardingPendingOrders;
  return Array.isArray(orders) ? orders : [];
};

/** The address with which the user can claim the orders. */
export const getPOEmail = (account: Maybe<PaypalAccount>): string | null =>
  account?.progressiveOnboardingEmail || null;

interface PendingDetails {
  progressiveOnboardingPendingOrders: readonly PaypalPendingOrder[];
  progressiveOnboardingEmail: string | null;
  /** The document on screen */
  currentInvoiceRemoteId?: string;
}

const amountOf = (orders: readonly PaypalPendingOrder[]): string =>
  formatCurrency(orders.reduce((sum, { amountCents }) => sum + amountCents, 0) / 100);

/** What is missing in the set-up of PayPal, and how much money waits for it. */
export function getDetailsTextForPOPending({
  progressiveOnboardingPendingOrders: orders,
  progressiveOnboardingEmail: email,
  currentInvoiceRemoteId,
}: PendingDetails): string {
  const [first] = orders;
  const incomplete = () => staticIntl.formatMessage(settingsMessages.paymentsSetupIncomplete);
  if (!first || !email) return incomplete();

  // A client may have paid the deposit and the rest.
  const ofCurrent = orders.filter(
    ({ invoiceRemoteId }) => invoiceRemoteId === currentInvoiceRemoteId,
  );
  if (ofCurrent.length > 0) {
    return staticIntl.formatMessage(settingsMessages.paymentsSetupPendingWithPO, {
      amount: amountOf(ofCurrent),
      email,
    });
  }
  const totalAmount = amountOf(orders);
  if (orders.length > 1) {
    return staticIntl.formatMessage(settingsMessages.paymentsSetupPendingWithoutPOPlural, {
      totalAmount,
      email,
    });
  }
  // The document may not be on this device.
  const invoiceNo = getInvoiceByRemoteId(first.invoiceRemoteId)?.invoiceNo;
  if (!invoiceNo) return incomplete();
  return staticIntl.formatMessage(settingsMessages.paymentsSetupPendingWithoutPOSingular, {
    totalAmount,
    invoiceNo,
    email,
  });
}
