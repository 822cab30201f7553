import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { Fab } from '../../components/floating';
import { SearchedList } from '../../components/lists';
import { clientMessages, invoiceMessages } from '../../i18n/messages';

interface ClientsBodyProps {
  query: string;
  isEmpty: boolean;
  hasMatches: boolean;
  onAdd: () => void;
  children: ReactNode;
}

/** What both lists of clients are made of: the rows or why there are none, and the add button. */
export function ClientsBody({ query, onAdd, children, ...rows }: ClientsBodyProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={{ flex: 1 }}>
      <SearchedList
        {...rows}
        emptyText={formatMessage(clientMessages.emptyList)}
        emptyIcon="clients"
        emptyLabel="Empty client list"
        noMatchText={formatMessage(invoiceMessages.emptySearchListMessage, { query })}
      >
        {children}
      </SearchedList>
      <Fab iconName="add" accessibilityLabel="New client" onPress={onAdd} />
    </View>
  );
}
