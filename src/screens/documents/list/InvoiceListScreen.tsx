import { useIsFocused } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { ScreenBackground } from '../../../components/containers';
import { EmptyListContent, useVisibleResults } from '../../../components/lists';
import { requestNotificationPermissions } from '../../../delivery/notifications';
import { staticIntl } from '../../../i18n/staticIntl';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { TriggerAction } from '../../../payments/accounts/promptTriggers';
import { dialogsStore } from '../../../stores/dialogsStore';
import { SearchModel, searchStore } from '../../../stores/searchStore';
import { ClientSuggestions } from './ClientSuggestions';
import { EmptyInvoiceListPaymentsPrompt } from './EmptyInvoiceListPaymentsPrompt';
import { InvoiceList } from './InvoiceList';
import { getInvoiceListData } from './listData';
import type { RowContext } from './longPressActions';
import { InvoiceListTabs, type ListTab, listTabs } from './tabs';

export const invoiceListNavigationOptions = (tab: ListTab) => () => ({
  title: staticIntl.formatMessage(listTabs[tab].title),
  tabBarAccessibilityLabel: listTabs[tab].tabBarAccessibilityLabel,
});

interface InvoiceListScreenProps {
  route: { name: string };
  navigation: RowContext['navigation'];
}

/** The search as this tab follows it: a tab that can't be seen leaves every keystroke to the others. */
function useSearch(isFocused: boolean) {
  const { query, isSearching } = searchStore.search[SearchModel.Invoice];
  // The list is searched once typing has stopped.
  const [search, setSearch] = useState({ query, isSearching, listQuery: query });
  const listQuery = isSearching ? search.listQuery : query;
  if (
    isFocused &&
    (search.query !== query || search.isSearching !== isSearching || search.listQuery !== listQuery)
  ) {
    setSearch({ query, isSearching, listQuery });
  }
  return search;
}

/** What the app would like to know or to offer when it starts, one after the other. */
async function askAtStart(): Promise<void> {
  await paymentsStore.handlePromptTriggerAction(TriggerAction.APP_LOAD);
  await dialogsStore.maybeShowRatingDialog();
  await paymentsStore.paypalStore.maybeShowPaypalPaymentsRating();
}

/** One tab of the invoices' or the estimates' list. */
export const InvoiceListScreen = observer(({ route, navigation }: InvoiceListScreenProps) => {
  const intl = useIntl();
  const isFocused = useIsFocused();
  const { query, isSearching, listQuery } = useSearch(isFocused);
  const tab = route.name as ListTab;
  const { docType, getDocuments, ...texts } = listTabs[tab];

  const [all] = useState(getDocuments);
  const documents = useVisibleResults(all);
  const invoiceListData = useMemo(
    () => getInvoiceListData(documents, listQuery, tab),
    [documents, listQuery, tab],
  );

  useEffect(() => {
    if (tab !== InvoiceListTabs.ALL) return;
    requestNotificationPermissions();
    // A question that can't be asked is no reason to bother anybody.
    askAtStart().catch(() => undefined);
  }, [tab]);

  if (documents.length === 0) {
    return (
      <EmptyListContent
        accessibilityLabel={texts.emptyListAccessibilityLabel}
        emptyListString={intl.formatMessage(texts.emptyListMessage)}
        iconName="inbox"
      >
        <EmptyInvoiceListPaymentsPrompt />
      </EmptyListContent>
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
          query={listQuery}
          navigation={navigation}
        />
      )}
    </ScreenBackground>
  );
});
