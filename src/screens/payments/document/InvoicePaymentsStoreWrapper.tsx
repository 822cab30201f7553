import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import type { PassingFeesType } from '../../../domain/docTypes';
import type { OnboardOrigin } from '../../../payments/accounts/onboardOrigin';
import { useOnboardOriginWhileShown } from '../../../payments/accounts/onboardOriginClaims';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';

interface InvoicePaymentsStoreWrapperProps {
  onboardOrigin: OnboardOrigin;
  setInvoiceFeesType: (feesType: PassingFeesType, fromPrompt: boolean) => void;
}

/** Lets prompts that are raised from the open document know it, and change who pays its fees. */
export function InvoicePaymentsStoreWrapper({
  onboardOrigin,
  setInvoiceFeesType,
}: InvoicePaymentsStoreWrapperProps) {
  useOnboardOriginWhileShown(onboardOrigin);
  useFocusEffect(
    useCallback(() => {
      paymentsStore.updateSetInvoiceFeesType(setInvoiceFeesType);
      return () => {
        if (paymentsStore.setInvoiceFeesType === setInvoiceFeesType) {
          paymentsStore.updateSetInvoiceFeesType(null);
        }
      };
    }, [setInvoiceFeesType]),
  );
  return null;
}
