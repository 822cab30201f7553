import type { IntlShape } from 'react-intl';
import { Keyboard } from 'react-native';
import { appMessages } from '../../i18n/messages';
import { showActionSheet } from './actionSheet';

/** After a long press on a row that can only be deleted. Resolves to whether the user chose that. */
export async function offerDeletion(
  title: string | null | undefined,
  intl: IntlShape,
): Promise<boolean> {
  Keyboard.dismiss();
  const index = await showActionSheet({
    title: title || undefined,
    options: [appMessages.delete, appMessages.cancel].map(text => intl.formatMessage(text)),
    destructiveButtonIndex: 0,
    cancelButtonIndex: 1,
  });
  return index === 0;
}
