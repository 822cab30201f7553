import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { FabFooterSpacer } from '../../../components/containers';
import {
  EmptyListContent,
  InvoiceRow,
  ListHeader,
  LongList,
  useResultCount,
} from '../../../components/lists';
import { useTheme } from '../../../components/theme';
import type { DocTypes } from '../../../domain/docTypes';
import { formatCurrency } from '../../../i18n/formatting';
import { invoiceMessages } from '../../../i18n/messages';
import { RInvoice, realm } from '../../../models/database';
import { navigateToInvoice } from '../../../navigation/navigationService';
import type { ListItem } from './listData';
import { onLongPress, type RowContext } from './longPressActions';

interface InvoiceListProps {
  docType: DocTypes;
  invoiceListData: ListItem[];
  /** What the items were found with. */
  query: string;
  navigation: RowContext['navigation'];
}

const keyOf = (item: ListItem) => (typeof item === 'string' ? item : `year ${item.title}`);

/** The documents of one tab under the headers of their years. */
export function InvoiceList({ docType, invoiceListData, query, navigation }: InvoiceListProps) {
  const intl = useIntl();
  const open = useCallback(
    ({ remoteId }: RInvoice) => navigateToInvoice(docType, remoteId),
    [docType],
  );
  const offerActions = useCallback(
    (invoice: RInvoice) => void onLongPress(invoice, { intl, navigation }),
    [intl, navigation],
  );
  const { row } = useTheme().sectionCards;
  const found = invoiceListData.filter(item => typeof item === 'string').length;
  useResultCount(query ? found : undefined);

  if (invoiceListData.length === 0) {
    return (
      <EmptyListContent
        accessibilityLabel="No search results"
        iconName="search"
        emptyListString={intl.formatMessage(invoiceMessages.emptySearchListMessage, { query })}
      />
    );
  }
  const renderRow = (item: ListItem) => {
    if (typeof item !== 'string') return <YearHeader year={item.title} total={item.total} />;
    // The store hands out the same record until it changes, so the row draws again only then.
    const invoice = realm().get(RInvoice, item);
    return invoice && <InvoiceRow invoice={invoice} onPress={open} onLongPress={offerActions} />;
  };
  return (
    <LongList
      rows={invoiceListData}
      rowHeight={index =>
        typeof invoiceListData[index] === 'string' ? row.invoice.height : row.header.height
      }
      renderRow={renderRow}
      keyOf={keyOf}
      footer={<FabFooterSpacer />}
    />
  );
}

const YearHeader = observer(({ year, total }: { year: number; total: number }) => (
  <ListHeader left={String(year)} right={formatCurrency(total)} />
));
