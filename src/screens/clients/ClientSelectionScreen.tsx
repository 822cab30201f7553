import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { offerDeletion } from '../../components/actionSheet';
import { HeaderBackButton } from '../../components/buttons';
import { SearchButton, useSearchedRecords } from '../../components/lists';
import { clientMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { getAllClients, getFilteredClients } from '../../models/clients';
import type { RClient } from '../../models/database';
import type { ScreenProps } from '../../navigation/routes';
import { SearchModel, searchStore } from '../../stores/searchStore';
import { ClientList } from './ClientList';
import { ClientsBody } from './ClientsBody';
import { onChangeClient, onDeleteClient } from './clientActions';

type Props = ScreenProps<'ClientSelectionScreen'>;

export const clientSelectionNavigationOptions = ({ navigation }: Pick<Props, 'navigation'>) => ({
  title: staticIntl.formatMessage(clientMessages.clientListTitle),
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton accessibilityLabel="Clients back" onPress={() => navigation.goBack()} />
  ),
  headerRight: () => <SearchButton searchModel={SearchModel.Client} isBesideBack />,
});

/** Chooses the client of the document being written. */
export const ClientSelectionScreen = observer(function ClientSelectionScreen({
  navigation,
  route,
}: Props) {
  const intl = useIntl();
  const { keys, ...state } = useSearchedRecords(
    SearchModel.Client,
    getAllClients,
    getFilteredClients,
  );
  const onSelectClient = route.params?.onSelectClient;

  const handlers = useMemo(
    () => ({
      select(client: RClient) {
        // A second tap, while the list slides away, must not close the document.
        if (!onSelectClient || !navigation.isFocused()) return;
        onSelectClient(client);
        searchStore.changeSearchQuery(SearchModel.Client, '');
        searchStore.setShowSearch(SearchModel.Client, false);
        navigation.goBack();
      },
      async longPress({ remoteId, billingName }: RClient) {
        const isDeleted =
          (await offerDeletion(billingName, intl)) && (await onDeleteClient(remoteId, intl));
        if (isDeleted && navigation.isFocused()) navigation.goBack();
      },
    }),
    [navigation, onSelectClient, intl],
  );
  const add = () => {
    // Whoever has just chosen a client is on the way back: from there, a new one would close the document too.
    if (!navigation.isFocused()) return;
    navigation.navigate('NewClientScreen', {
      addToInvoice: true,
      onSubmit: async client => onSelectClient?.(await onChangeClient(client)),
    });
  };

  return (
    <ClientsBody {...state} hasMatches={keys.length > 0} onAdd={add}>
      <ClientList
        clientListData={keys}
        onPress={handlers.select}
        onLongPress={handlers.longPress}
      />
    </ClientsBody>
  );
});
