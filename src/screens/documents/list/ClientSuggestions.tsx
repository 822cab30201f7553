import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { FabFooterSpacer, WhiteBackground } from '../../../components/containers';
import { keepsFieldFocused } from '../../../components/keepsFieldFocused';
import { EmptyListContent, ListHeader, LongList, useResultCount } from '../../../components/lists';
import { Row } from '../../../components/rows';
import { BoldText, Text } from '../../../components/text';
import { DocTypes } from '../../../domain/docTypes';
import { invoiceMessages } from '../../../i18n/messages';
import { foldText } from '../../../models/database/foldText';
import type { Documents } from '../../../models/documents/queries';
import { createInvoiceClientMap } from './listData';

interface ClientSuggestionsProps {
  query: string;
  docType: DocTypes;
  /** All documents of the tab, whatever the search. */
  documents: Documents;
  onSelectClient: (name: string) => void;
}

interface ClientWithCount {
  name: string;
  count: number;
}

/** The clients whose names hold what is being typed, each with the number of the tab's documents. */
export function ClientSuggestions({
  query,
  docType,
  documents,
  onSelectClient,
}: ClientSuggestionsProps) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const clients = useMemo(() => {
    const { compare } = new Intl.Collator(intl.locale);
    return Array.from(createInvoiceClientMap(documents), ([name, count]) => ({
      name,
      count,
      folded: foldText(name),
    })).sort((one, other) => compare(one.name, other.name));
  }, [documents, intl.locale]);
  const clientsWithCount = useMemo(() => {
    // As the list will search, so that both find the same clients.
    const typed = foldText(query);
    return typed ? clients.filter(({ folded }) => folded.includes(typed)) : [];
  }, [clients, query]);
  useResultCount(query ? clientsWithCount.length : undefined);

  if (clientsWithCount.length === 0) {
    return (
      <EmptyListContent
        accessibilityLabel="No search results"
        iconName="search"
        emptyListString={
          query
            ? text(invoiceMessages.emptySearchListMessage, { query })
            : text(invoiceMessages.listSearchPlaceholder)
        }
      />
    );
  }
  const documentsLabel = text(
    docType === DocTypes.DOCTYPE_INVOICE
      ? invoiceMessages.invoiceListTitle
      : invoiceMessages.estimateListTitle,
  );
  return (
    <WhiteBackground {...keepsFieldFocused}>
      <LongList
        rows={clientsWithCount}
        rowHeight={rowHeight}
        keyOf={({ name }) => name}
        renderRow={client => <ClientSuggestionRow client={client} onSelect={onSelectClient} />}
        header={
          <ListHeader
            left={text(invoiceMessages.clientNamePlaceholder)}
            right={`# ${documentsLabel}`}
          />
        }
        footer={<FabFooterSpacer />}
      />
    </WhiteBackground>
  );
}

interface ClientSuggestionRowProps {
  client: ClientWithCount;
  onSelect: (name: string) => void;
}

const ClientSuggestionRow = ({ client: { name, count }, onSelect }: ClientSuggestionRowProps) => (
  <Row
    clickable
    separator
    style={styles.row}
    accessibilityLabel={`Search result ${name}`}
    onPress={() => onSelect(name)}
    left={
      <BoldText numberOfLines={1} ellipsizeMode="tail" style={styles.name}>
        {name}
      </BoldText>
    }
    right={<Text>{count}</Text>}
  />
);

const rowHeight = 48;
const styles = StyleSheet.create({
  row: {
    height: rowHeight - StyleSheet.hairlineWidth,
    paddingVertical: 0,
    justifyContent: 'center',
  },
  name: { maxWidth: '100%' },
});
