import { useIsFocused } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { ScreenBackground } from '../../../components/containers';
import { EmptyListContent } from '../../../components/lists';
import { staticIntl } from '../../../i18n/staticIntl';
import { useResults } from '../../../models/database';
import { useStores } from '../../../stores';
import { SearchModel } from '../../../stores/searchStore';
import { ClientSuggestions } from './ClientSuggestions';
import { InvoiceList } from './InvoiceList';
import { getInvoiceListData } from './listData';
import type { RowContext } from './longPressActions';
import { InvoiceListTabs, type ListTab, listTabs } from './tabs';
import { usePaced } from './usePaced';

/** A sync may store documents many times a second. */
const changesPauseMs = 500;

export const invoiceListNavigationOptions = (tab: ListTab) => () => ({
  title: staticIntl.formatMessage(listTabs[tab].title),
  tabBarAccessibilityLabel: listTabs[tab].tabBarAccessibilityLabel,
});

interface InvoiceListScreenProps {
  route: { name: string };
  navigation: RowContext['navigation'];
}

/** The text that the list was last searched with: the one in the header, once typing has stopped. */
function useSettledQuery(): string {
  const { query, isSearching } = useStores().searchStore.search[SearchModel.Invoice];
  const [settled, setSettled] = useState(query);
  if (!isSearching && settled !== query) setSettled(query);
  return settled;
}

/** One tab of the invoices' or the estimates' list. */
export const InvoiceListScreen = observer(({ route, navigation }: InvoiceListScreenProps) => {
  const intl = useIntl();
  const { searchStore, paymentsStore } = useStores();
  const { query, isSearching } = searchStore.search[SearchModel.Invoice];
  const tab = route.name as ListTab;
  const { docType, getDocuments, ...texts } = listTabs[tab];

  const [all] = useState(getDocuments);
  const documents = usePaced(useResults(all, useIsFocused()), changesPauseMs);
  const settledQuery = useSettledQuery();
  const invoiceListData = useMemo(
    () => getInvoiceListData(documents, settledQuery, tab),
    [documents, settledQuery, tab],
  );

  useEffect(() => {
    if (tab !== InvoiceListTabs.ALL) return;
    // A prompt that can't be shown is no reason to bother anybody.
    paymentsStore.handlePromptTriggerAction('app-load').catch(() => undefined);
  }, [tab, paymentsStore]);

  if (documents.length === 0) {
    return (
      <EmptyListContent
        accessibilityLabel={texts.emptyListAccessibilityLabel}
        emptyListString={intl.formatMessage(texts.emptyListMessage)}
        iconName="inbox"
      />
    );
  }
  const onSelectClient = (name: string) => {
    searchStore.changeSearchQuery(SearchModel.Invoice, name);
    searchStore.stopSearching(SearchModel.Invoice);
    Keyboard.dismiss();
  };
  return (
    <ScreenBackground accessibilityLabel={texts.accessibilityLabel}>
      {isSearching ? (
        <ClientSuggestions
          query={query}
          docType={docType}
          documents={documents}
          onSelectClient={onSelectClient}
        />
      ) : (
        <InvoiceList
          docType={docType}
          invoiceListData={invoiceListData}
          query={settledQuery}
          navigation={navigation}
        />
      )}
    </ScreenBackground>
  );
});
