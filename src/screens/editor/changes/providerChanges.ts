import { logWarning } from '../../../diagnostics/logError';
import type { PaymentMethodRecord } from '../../../payments/accounts/paymentMethods';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { getDocumentBackendId } from '../../../payments/kit/documentMethods';
import type { ChangeContext } from './context';
import { save } from './context';

type Provider = PaymentMethodRecord['provider'];

/** Switching a provider moves all its methods; those of the others stay as they are. */
export const blockedMethods = (
  methods: readonly Pick<PaymentMethodRecord, 'id' | 'provider' | 'status'>[],
  provider: Provider,
  enabled: boolean,
): string[] =>
  methods
    .filter(method => (method.provider === provider ? !enabled : method.status === 'blocked'))
    .map(({ id }) => id);

/** Through which providers the document can be paid online. */
export function providerChanges(context: ChangeContext) {
  const { editor, getParams, setParams } = context;

  const suppress = (fields: { paymentSuppressed?: boolean; stripePaymentSuppressed?: boolean }) => {
    if (editor.updateSetting(fields)) save(context);
  };
  const onUpdateStripePaymentSuppressed = (enabled: boolean) =>
    suppress({ stripePaymentSuppressed: !enabled });
  const onUpdatePaypalPaymentSuppressed = (enabled: boolean) =>
    suppress({ paymentSuppressed: !enabled });

  async function backendId(): Promise<string | undefined> {
    const known = getParams().documentId;
    if (known) return known;
    await editor.handleSave();
    const documentId = await getDocumentBackendId(editor.invoice.remoteId);
    if (documentId) setParams({ documentId });
    return documentId;
  }

  async function updateDocumentPaymentMethods(enabled: boolean, provider: Provider): Promise<void> {
    const methods = getParams().documentPaymentMethods;
    // An empty list means not loaded yet; going on would unblock everything.
    if (!methods?.length) return;
    try {
      const id = await backendId();
      if (!id) return;
      const blocked = blockedMethods(methods, provider, enabled);
      setParams({
        documentPaymentMethods: await paymentsStore.updateDocumentPaymentMethods(id, blocked),
      });
    } catch (error) {
      void logWarning(error, 'payments');
    }
  }

  return {
    onUpdateStripePaymentSuppressed,
    onUpdatePaypalPaymentSuppressed,
    updateDocumentPaymentMethods,
    onUpdateStripePaymentSuppressedAndPaymentMethods(enabled: boolean): void {
      void updateDocumentPaymentMethods(enabled, 'stripe');
      onUpdateStripePaymentSuppressed(enabled);
    },
    onUpdatePaypalPaymentSuppressedAndPaymentMethods(enabled: boolean): void {
      void updateDocumentPaymentMethods(enabled, 'paypal');
      onUpdatePaypalPaymentSuppressed(enabled);
    },
  };
}
