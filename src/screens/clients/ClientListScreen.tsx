import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { SearchButton, useSearchedRecords, useVisibleResults } from '../../components/lists';
import { clientMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import {
  defaultClient,
  getAllClients,
  getClientByRemoteId,
  getFilteredClients,
} from '../../models/clients';
import { type RClient, removeObjectPrototype } from '../../models/database';
import { getInvoicesWithClient } from '../../models/documents/queries';
import type { RouteParams, ScreenProps } from '../../navigation/routes';
import { getSettingsButton } from '../../navigation/settingsButton';
import { type ListForm, withOrigin } from '../../navigation/unfinishedForm';
import { useReturningForm } from '../../navigation/useUnfinishedForm';
import { SearchModel } from '../../stores/searchStore';
import { ClientListWithInvoiceData } from './ClientList';
import { ClientsBody } from './ClientsBody';
import { onChangeClient, onDeleteClient, onMakeInvoice } from './clientActions';
import type { EditedClient } from './clientForm';
import { offerClientActions } from './clientMenu';
import { sumInvoicesByClient } from './clientsData';

type Props = ScreenProps<'ClientListScreen'>;

export const clientListNavigationOptions = ({ navigation }: Pick<Props, 'navigation'>) => ({
  title: staticIntl.formatMessage(clientMessages.clientListTitle),
  headerLeft: () => getSettingsButton(navigation),
  headerRight: () => <SearchButton searchModel={SearchModel.Client} />,
});

/** The client book, with what was billed to each. */
export const ClientListScreen = observer(function ClientListScreen({ navigation }: Props) {
  const intl = useIntl();
  const { keys, ...state } = useSearchedRecords(
    SearchModel.Client,
    getAllClients,
    getFilteredClients,
  );
  const invoices = useVisibleResults(getInvoicesWithClient());
  // Kept while the user searches: each letter then costs a look-up and not a sum over all invoices.
  const billed = useMemo(() => sumInvoicesByClient(invoices), [invoices]);

  // The rows compare their handlers, so these must last.
  const handlers = useMemo(
    () => ({
      open(client: RClient, origin?: ListForm) {
        // A second tap, while the editor slides in, must not put another client under its menu.
        if (!navigation.isFocused()) return;
        const params: RouteParams['ClientScreen'] = {
          client: removeObjectPrototype(client),
          onSubmit: onChangeClient,
          async onDelete(remoteId) {
            // The editor lies above this screen.
            if ((await onDeleteClient(remoteId, intl)) && !navigation.isFocused())
              navigation.goBack();
          },
          onMakeInvoice: (remoteId, docType) => onMakeInvoice(remoteId, docType, intl),
        };
        navigation.navigate('ClientScreen', withOrigin(params, origin));
      },
      offerActions: (client: RClient) => void offerClientActions(client, intl),
    }),
    [navigation, intl],
  );
  const add = (client: EditedClient = defaultClient(), origin?: ListForm) => {
    // Nor may a tap on the button, beside one on a row.
    if (!navigation.isFocused()) return;
    navigation.navigate('ClientScreen', withOrigin({ client, onSubmit: onChangeClient }, origin));
  };

  useReturningForm(form => {
    const client = getClientByRemoteId(form.remoteId);
    if (client) handlers.open(client, form);
    else add({ ...defaultClient(), remoteId: form.remoteId }, form);
  });

  return (
    <ClientsBody {...state} hasMatches={keys.length > 0} onAdd={() => add()}>
      <ClientListWithInvoiceData
        clientListData={keys}
        billed={billed}
        onPress={handlers.open}
        onLongPress={handlers.offerActions}
      />
    </ClientsBody>
  );
});
