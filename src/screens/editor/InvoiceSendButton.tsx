import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { ExpandableFab, type FabChildButton } from '../../components/floating';
import { appMessages, invoiceMessages } from '../../i18n/messages';
import { documentExports } from './document/documentExports';

interface InvoiceSendButtonProps {
  onEmail?: () => void;
  onSms?: () => void;
}

function useCanSendSms(): boolean {
  const [canSend, setCanSend] = useState(false);
  useEffect(() => {
    documentExports()
      .canSendSms?.()
      .then(setCanSend, () => undefined);
  }, []);
  return canSend;
}

/** Floats over the tabs of a document; without a way to send there is no button. */
export function InvoiceSendButton({ onEmail, onSms }: InvoiceSendButtonProps) {
  const { formatMessage } = useIntl();
  const canSendSms = useCanSendSms();
  const ways: FabChildButton[] = [];
  if (canSendSms && onSms) {
    ways.push({
      label: formatMessage(invoiceMessages.sms),
      iconName: 'sms',
      accessibilityLabel: 'Invoice sms button',
      testID: 'invoiceSMSButton',
      onPress: onSms,
    });
  }
  if (onEmail) {
    ways.push({
      label: formatMessage(appMessages.email),
      iconName: 'email',
      accessibilityLabel: 'Invoice email button',
      testID: 'invoiceEmailButton',
      onPress: onEmail,
    });
  }
  if (ways.length === 0) return null;
  return (
    <ExpandableFab
      iconName="send"
      accessibilityLabel="Invoice send button"
      testID="invoiceSendButton"
      childButtons={ways}
    />
  );
}
