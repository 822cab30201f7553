import { logWarning } from '../../../diagnostics/logError';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { PaymentMethodStatus } from '../../../payments/accounts/paymentMethods';
import type { PaymentMethodRecord } from '../../../payments/accounts/paymentMethods';
import { changeDocumentPaymentMethods } from '../../../payments/kit/documentMethods';
import { reportOnlineFailure } from '../../../payments/kit/serviceFailures';
import type { ChangeContext } from './context';
import { save } from './context';

type Provider = PaymentMethodRecord['provider'];

const suppression = { stripe: 'stripePaymentSuppressed', paypal: 'paymentSuppressed' } as const;

/** Through which providers the document can be paid online. */
export function providerChanges(context: ChangeContext) {
  const { editor, setParams } = context;

  const isOn = (provider: Provider) => !editor.invoice.setting?.[suppression[provider]];
  const setOn = (provider: Provider, enabled: boolean) => {
    if (editor.updateSetting({ [suppression[provider]]: !enabled })) save(context);
  };

  /** What the service still has of a provider, while presses couldn't be sent. */
  const unsent = new Map<Provider, boolean>();

  /** The document says at once what was pressed; the payments service follows with the provider's methods. */
  async function switchWithMethods(provider: Provider, enabled: boolean): Promise<void> {
    setOn(provider, enabled);
    const { remoteId } = editor.invoice;
    let isSent = false;
    try {
      // Nothing of a document that was never sent to the backend can be blocked there.
      if (!getInvoiceByRemoteId(remoteId)?.updatedAt) return;
      const documentPaymentMethods = await changeDocumentPaymentMethods(remoteId, methods => {
        isSent = true;
        unsent.delete(provider);
        const status = enabled ? PaymentMethodStatus.ALLOWED : PaymentMethodStatus.BLOCKED;
        return methods.map(method =>
          method.provider === provider ? { ...method, status } : method,
        );
      });
      if (documentPaymentMethods) setParams({ documentPaymentMethods });
    } catch (error) {
      if (!isSent && !unsent.has(provider)) unsent.set(provider, !enabled);
      // What the document doesn't take is offered to nobody, whatever the service has. Who only takes a press back
      // without a network finds there what was before.
      if (!enabled || !isOn(provider) || unsent.get(provider)) {
        return void logWarning(error, 'payments');
      }
      setOn(provider, false);
      reportOnlineFailure(error);
    }
  }

  return {
    onUpdateStripePaymentSuppressed: (enabled: boolean) => setOn('stripe', enabled),
    onUpdatePaypalPaymentSuppressed: (enabled: boolean) => setOn('paypal', enabled),
    onUpdateStripePaymentSuppressedAndPaymentMethods: (enabled: boolean) =>
      void switchWithMethods('stripe', enabled),
    onUpdatePaypalPaymentSuppressedAndPaymentMethods: (enabled: boolean) =>
      void switchWithMethods('paypal', enabled),
  };
}
