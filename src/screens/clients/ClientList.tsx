import { observer } from 'mobx-react-lite';
import { memo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { FabFooterSpacer } from '../../components/containers';
import { ListHeader, LongList, useScrollToTop } from '../../components/lists';
import { Row } from '../../components/rows';
import { BoldText, SecondaryText, Text } from '../../components/text';
import { GridUnit } from '../../components/theme';
import { formatCurrency } from '../../i18n/formatting';
import { clientMessages } from '../../i18n/messages';
import { RClient, realm } from '../../models/database';
import { type InvoiceInfo, notBilled } from './clientsData';

interface Handlers {
  onPress: (client: RClient) => void;
  onLongPress: (client: RClient) => void;
}

interface ClientListProps extends Handlers {
  /** The clients' keys. A list of thousands then reads only those that it draws. */
  clientListData: string[];
}

const keyOf = (remoteId: string) => remoteId;

const nameHeight = GridUnit(6);
const billedHeight = GridUnit(7);

/** The names alone, to choose from. */
export function ClientList({ clientListData, ...handlers }: ClientListProps) {
  const { formatMessage } = useIntl();
  return (
    <LongList
      rows={clientListData}
      rowHeight={nameHeight + StyleSheet.hairlineWidth}
      keyOf={keyOf}
      renderRow={remoteId => {
        // The store hands out the same record until it changes, so the row draws again only then.
        const client = realm().get(RClient, remoteId);
        return client && <NameRow client={client} {...handlers} />;
      }}
      header={<ListHeader left={formatMessage(clientMessages.nameHeader)} />}
      footer={<FabFooterSpacer />}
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
  ...handlers
}: BilledListProps) {
  const { formatMessage } = useIntl();
  return (
    <LongList
      ref={useScrollToTop(clientListData)}
      rows={clientListData}
      rowHeight={billedHeight + StyleSheet.hairlineWidth}
      keyOf={keyOf}
      renderRow={remoteId => {
        const client = realm().get(RClient, remoteId);
        const invoiceInfo = billed.get(remoteId) ?? notBilled;
        return client && <BilledRow client={client} invoiceInfo={invoiceInfo} {...handlers} />;
      }}
      header={
        <ListHeader
          left={formatMessage(clientMessages.nameHeader)}
          right={formatMessage(clientMessages.totalBilledHeader)}
        />
      }
      footer={<FabFooterSpacer />}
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
  nameRow: { height: nameHeight, paddingVertical: 0 },
  billedRow: { height: billedHeight, paddingVertical: 0 },
  name: { maxWidth: '100%' },
});
