import { useState } from 'react';
import { invoiceMessages } from '../../i18n/messages';
import { defaultClient } from '../../models/clients';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { ClientComponent } from './ClientComponent';

type Props = ScreenProps<'NewClientScreen'>;

export const newClientNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({ title: invoiceMessages.clientTitle, backLabel: 'Client back', route });

/** A client that the document being written needs. Who opened it stores it and puts it on the document. */
export function NewClientScreen({ navigation, route: { params } }: Props) {
  const [client] = useState(defaultClient);
  return (
    <ClientComponent
      client={client}
      navigation={navigation}
      save={params.onSubmit}
      // Back to the document, past the list that has done its duty.
      close={params.addToInvoice ? () => navigation.pop(2) : undefined}
    />
  );
}
