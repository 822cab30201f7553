import { useIntl } from 'react-intl';
import { Row } from '../../../components/rows';
import { PlaceholderText, Text } from '../../../components/text';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoice } from '../../../models/database';

interface InvoiceNotesProps {
  invoice: RInvoice;
  onPress: () => void;
}

export function InvoiceNotes({ invoice: { setting }, onPress }: InvoiceNotesProps) {
  const placeholder = useIntl().formatMessage(invoiceMessages.notesPlaceholder);
  return (
    <Row
      clickable
      accessibilityLabel="Invoice notes"
      onPress={onPress}
      left={
        setting?.comment ? (
          <Text>{setting.comment}</Text>
        ) : (
          // Four lines tall, to look like the space that it is.
          <PlaceholderText>{`${placeholder}\n \n \n `}</PlaceholderText>
        )
      }
    />
  );
}
