import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { stripeStore } from '../../payments/accounts/paymentsStore';
import { useIsEligibleForPaymentMethodSelector } from '../../payments/kit/useDocumentMethods';

/** Shows its content to accounts that can choose among payment methods. */
export const PaymentMethodsEligibility = observer(function PaymentMethodsEligibility({
  children,
}: {
  children: ReactNode;
}) {
  return useIsEligibleForPaymentMethodSelector(stripeStore) ? children : null;
});
