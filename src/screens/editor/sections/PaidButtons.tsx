import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { Button, PrimaryButton, SecondaryButton } from '../../../components/buttons';
import { LinkText } from '../../../components/text';
import { useMobileVisualRefresh } from '../../../components/theme';
import { invoiceMessages, type MessageDefinition } from '../../../i18n/messages';
import type { RInvoice } from '../../../models/database';
import { getInvoicePaidStatus, PaidStatus } from '../../../models/documents/paidStatus';

interface Pressable {
  onPress: () => void;
}

const statusButton = (message: MessageDefinition) =>
  function StatusButton({ onPress }: Pressable) {
    const label = useIntl().formatMessage(message);
    return (
      <SecondaryButton accessibilityLabel={label} onPress={onPress} style={styles.button}>
        {label}
      </SecondaryButton>
    );
  };

export const InvoiceMarkPaidButton = statusButton(invoiceMessages.markPaid);
export const InvoiceMarkUnpaidButton = statusButton(invoiceMessages.markUnpaid);

interface InvoicePaymentButtonsProps {
  invoice: RInvoice;
  markInvoicePaid: () => void;
  markInvoiceUnpaid: () => void;
}

export function InvoicePaymentButtons({
  invoice,
  markInvoicePaid,
  markInvoiceUnpaid,
}: InvoicePaymentButtonsProps) {
  const status = getInvoicePaidStatus(invoice);
  switch (status) {
    case PaidStatus.Paid:
      return <InvoiceMarkUnpaidButton onPress={markInvoiceUnpaid} />;
    case PaidStatus.Unpaid:
    case PaidStatus.PartiallyPaid:
    case PaidStatus.NoTotal:
      return <InvoiceMarkPaidButton onPress={markInvoicePaid} />;
    case PaidStatus.IsNotInvoice:
      return null;
  }
}

export function MakeInvoiceButton({ makeInvoice }: { makeInvoice: () => void }) {
  const label = useIntl().formatMessage(invoiceMessages.estimateMakeInvoice);
  if (useMobileVisualRefresh()) {
    return (
      <PrimaryButton accessibilityLabel={label} onPress={makeInvoice} style={styles.button}>
        {label}
      </PrimaryButton>
    );
  }
  return (
    <Button accessibilityLabel="Make invoice button" onPress={makeInvoice}>
      <LinkText>{label}</LinkText>
    </Button>
  );
}

const styles = StyleSheet.create({ button: { margin: 8 } });
