import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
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
      <View style={styles.content}>
        <FieldLabel>{intl.formatMessage(invoiceMessages.clientLabel)}</FieldLabel>
        {client?.name ? (
          <Text style={styles.name}>{client.name}</Text>
        ) : (
          <PlaceholderText style={styles.name}>
            {intl.formatMessage(invoiceMessages.clientPlaceholder)}
          </PlaceholderText>
        )}
      </View>
    </NavigationRow>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, minWidth: 0, flexDirection: 'row', flexWrap: 'wrap' },
  // Goes below a long label rather than down the screen letter by letter.
  name: { flex: 1, minWidth: 110 },
});
