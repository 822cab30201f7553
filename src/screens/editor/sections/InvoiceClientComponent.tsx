import { useIntl } from 'react-intl';
import { NavigationRow } from '../../../components/rows';
import { FieldLabel, PlaceholderText, Text } from '../../../components/text';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoiceClient } from '../../../models/database';

interface InvoiceClientProps {
  client?: RInvoiceClient | null;
  onPress: () => void;
}

export function InvoiceClientComponent({ client, onPress }: InvoiceClientProps) {
  const intl = useIntl();
  return (
    <NavigationRow accessibilityLabel="Invoice client" onPress={onPress} centerRight>
      <FieldLabel>{intl.formatMessage(invoiceMessages.clientLabel)}</FieldLabel>
      {client?.name ? (
        <Text style={{ flex: 1, minWidth: 0 }}>{client.name}</Text>
      ) : (
        <PlaceholderText style={{ flex: 1 }}>
          {intl.formatMessage(invoiceMessages.clientPlaceholder)}
        </PlaceholderText>
      )}
    </NavigationRow>
  );
}
