import { OverflowButtons, OverflowItem } from '../../components/overflowMenu';
import { DocTypes } from '../../domain/docTypes';
import { appMessages, invoiceMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import type { RouteParams, ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { ClientComponent } from './ClientComponent';

type Props = ScreenProps<'ClientScreen'>;

export const clientNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: invoiceMessages.clientTitle,
    backLabel: 'Client back',
    route,
    // Nothing can be done yet with a client that was never saved.
    right: route.params.client.updated ? () => <ClientMenu {...route.params} /> : undefined,
  });

function ClientMenu({
  client: { remoteId },
  onBack,
  onDelete,
  onMakeInvoice,
  onNewStatement,
}: RouteParams['ClientScreen']) {
  const text = staticIntl.formatMessage;
  // The editor is left first, so that the document gets what was typed.
  const make = async (docType: DocTypes) => {
    if (await onBack?.()) await onMakeInvoice?.(remoteId, docType);
  };
  return (
    <OverflowButtons>
      {onDelete ? (
        <OverflowItem title={text(appMessages.delete)} onPress={() => onDelete(remoteId, true)} />
      ) : null}
      {onMakeInvoice ? (
        <OverflowItem
          title={text(invoiceMessages.newInvoice)}
          onPress={() => make(DocTypes.DOCTYPE_INVOICE)}
        />
      ) : null}
      {onMakeInvoice ? (
        <OverflowItem
          title={text(invoiceMessages.newEstimate)}
          onPress={() => make(DocTypes.DOCTYPE_ESTIMATE)}
        />
      ) : null}
      {onNewStatement ? (
        <OverflowItem title={text(invoiceMessages.newClientStatement)} onPress={onNewStatement} />
      ) : null}
    </OverflowButtons>
  );
}

/** Edits one client of the book. Who opened it does the storing. */
export function ClientScreen({ navigation, route: { params } }: Props) {
  return <ClientComponent client={params.client} navigation={navigation} save={params.onSubmit} />;
}
