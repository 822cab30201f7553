import { useIntl } from 'react-intl';
import { OverflowButtons, OverflowItem } from '../../components/overflowMenu';
import type { RouteParams } from '../../navigation/routes';
import { menuEntries } from './menuEntries';

export function DocumentMenu({ params }: { params: RouteParams['InvoiceNavigator'] }) {
  const { formatMessage } = useIntl();
  return (
    <OverflowButtons>
      {menuEntries(params).map(({ title, onPress }) => (
        <OverflowItem key={title.id} title={formatMessage(title)} onPress={onPress} />
      ))}
    </OverflowButtons>
  );
}
