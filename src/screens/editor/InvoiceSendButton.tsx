import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { ExpandableFab, type FabChildButton } from '../../components/floating';
import { appMessages, invoiceMessages } from '../../i18n/messages';
import { textMessages } from '../../platform/textMessages';

interface InvoiceSendButtonProps {
  onEmail: () => void;
  onSms: () => void;
}

function useCanSendSms(): boolean {
  const [canSend, setCanSend] = useState(false);
  useEffect(() => {
    textMessages.canSend().then(setCanSend, () => undefined);
  }, []);
  return canSend;
}

/** Floats over the tabs of a document. */
export function InvoiceSendButton({ onEmail, onSms }: InvoiceSendButtonProps) {
  const { formatMessage } = useIntl();
  const canSendSms = useCanSendSms();
  const ways: FabChildButton[] = [];
  if (canSendSms) {
    ways.push({
      label: formatMessage(invoiceMessages.sms),
      iconName: 'sms',
      accessibilityLabel: 'Invoice sms button',
      testID: 'invoiceSMSButton',
      onPress: onSms,
    });
  }
  ways.push({
    label: formatMessage(appMessages.email),
    iconName: 'email',
    accessibilityLabel: 'Invoice email button',
    testID: 'invoiceEmailButton',
    onPress: onEmail,
  });
  return (
    <ExpandableFab
      iconName="send"
      accessibilityLabel="Invoice send button"
      testID="invoiceSendButton"
      childButtons={ways}
    />
  );
}
