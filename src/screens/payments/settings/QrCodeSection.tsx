import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Section } from '../../../components/rows';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';

interface QrCodeSectionProps {
  children: ReactNode;
  /** In a frame of its own. */
  section?: boolean;
}

/** Shows its content while documents can carry a code that leads to online payment. */
export const QrCodeSection = observer(function QrCodeSection({
  children,
  section = true,
}: QrCodeSectionProps) {
  if (!paymentsStore.qRCodeSectionEligible) return null;
  return section ? <Section>{children}</Section> : children;
});
