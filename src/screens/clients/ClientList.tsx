import { FlashList } from '@shopify/flash-list';
import { observer } from 'mobx-react-lite';
import { memo, useCallback } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { FabFooterSpacer } from '../../components/containers';
import { ListHeader } from '../../components/lists';
import { Row } from '../../components/rows';
import { BoldText, SecondaryText, Text } from '../../components/text';
import { GridUnit } from '../../components/theme';
import { formatCurrency } from '../../i18n/formatting';
import { clientMessages } from '../../i18n/messages';
import { RClient, realm } from '../../models/database';
import { type InvoiceInfo, notBilled } from './clientsData';
import { useScrollToTop } from './useScrollToTop';

interface Handlers {
  onPress: (client: RClient) => void;
  onLongPress: (client: RClient) => void;
}

interface ClientListProps extends Handlers {
  /** The clients' keys. A list of thousands then reads only those that it draws. */
  clientListData: string[];
}

const keyOf = (remoteId: string) => remoteId;

/** The names alone, to choose from. */
export function ClientList({ clientListData, onPress, onLongPress }: ClientListProps) {
  const { formatMessage } = useIntl();
  const renderItem = useCallback(
    ({ item }: { item: string }) => {
      // The store hands out the same record until it changes, and then the row draws again.
      const client = realm().get(RClient, item);
      return client && <NameRow client={client} onPress={onPress} onLongPress={onLongPress} />;
    },
    [onPress, onLongPress],
  );
  return (
    <FlashList
      data={clientListData}
      extraData={clientListData}
      renderItem={renderItem}
      keyExtractor={keyOf}
      drawDistance={500}
      // A tap on a match takes it at once instead of only closing the keyboard.
      keyboardShouldPersistTaps="handled"
      ListHeaderComponent={<ListHeader left={formatMessage(clientMessages.nameHeader)} />}
      ListFooterComponent={FabFooterSpacer}
    />
  );
}

interface BilledListProps extends ClientListProps {
  billed: ReadonlyMap<string, InvoiceInfo>;
}

/** Each client with the number of its invoices and what was billed. */
export function ClientListWithInvoiceData({
  clientListData,
  billed,
  onPress,
  onLongPress,
}: BilledListProps) {
  const { formatMessage } = useIntl();
  const list = useScrollToTop(clientListData);
  const renderItem = useCallback(
    ({ item }: { item: string }) => {
      const client = realm().get(RClient, item);
      return (
        client && (
          <BilledRow
            client={client}
            invoiceInfo={billed.get(item) ?? notBilled}
            onPress={onPress}
            onLongPress={onLongPress}
          />
        )
      );
    },
    [billed, onPress, onLongPress],
  );
  return (
    <FlashList
      ref={list}
      data={clientListData}
      extraData={clientListData}
      renderItem={renderItem}
      keyExtractor={keyOf}
      drawDistance={500}
      keyboardShouldPersistTaps="handled"
      ListHeaderComponent={
        <ListHeader
          left={formatMessage(clientMessages.nameHeader)}
          right={formatMessage(clientMessages.totalBilledHeader)}
        />
      }
      ListFooterComponent={FabFooterSpacer}
    />
  );
}

const rowProps = ({ client, onPress, onLongPress }: Handlers & { client: RClient }) => ({
  clickable: true,
  separator: true,
  accessibilityLabel: client.billingName ?? undefined,
  onPress: () => onPress(client),
  onLongPress: () => onLongPress(client),
});

const ClientName = ({ client }: { client: RClient }) => (
  <BoldText numberOfLines={1} ellipsizeMode="tail" style={styles.name}>
    {client.billingName}
  </BoldText>
);

const NameRow = memo(function NameRow(props: Handlers & { client: RClient }) {
  return <Row {...rowProps(props)} style={styles.nameRow} left={<ClientName {...props} />} />;
});

const BilledRow = observer(function BilledRow(
  props: Handlers & { client: RClient; invoiceInfo: InvoiceInfo },
) {
  const { formatMessage } = useIntl();
  const { count, total } = props.invoiceInfo;
  return (
    <Row
      {...rowProps(props)}
      style={styles.billedRow}
      left={
        <>
          <ClientName {...props} />
          <SecondaryText>
            {formatMessage(clientMessages.invoiceCount, { invoiceCount: count })}
          </SecondaryText>
        </>
      }
      centerRight
      right={<Text>{formatCurrency(total)}</Text>}
    />
  );
});

const styles = StyleSheet.create({
  nameRow: { height: GridUnit(6), paddingVertical: 0 },
  billedRow: { height: GridUnit(7), paddingVertical: 0 },
  name: { maxWidth: '100%' },
});
