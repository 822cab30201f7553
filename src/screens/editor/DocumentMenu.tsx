import { useIntl } from 'react-intl';
import { showActionSheet } from '../../components/actionSheet';
import { HeaderButton } from '../../components/buttons';
import { appMessages } from '../../i18n/messages';
import type { RouteParams } from '../../navigation/routes';
import { menuEntries } from './menuEntries';

export function DocumentMenu({ params }: { params: RouteParams['InvoiceNavigator'] }) {
  const { formatMessage } = useIntl();
  const open = async () => {
    const entries = menuEntries(params);
    const index = await showActionSheet({
      options: [
        ...entries.map(({ title }) => formatMessage(title)),
        formatMessage(appMessages.cancel),
      ],
      cancelButtonIndex: entries.length,
      destructiveButtonIndex: entries.findIndex(({ title }) => title === appMessages.delete),
    });
    if (index !== undefined) await entries[index]?.onPress();
  };
  return (
    <HeaderButton
      iconName="overflow"
      accessibilityLabel="Overflow button"
      onPress={() => void open()}
    />
  );
}
