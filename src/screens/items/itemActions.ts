import type { IntlShape } from 'react-intl';
import { ask } from '../../components/ask';
import { succeeds } from '../../components/succeeds';
import { trackEvent } from '../../diagnostics/trackEvent';
import { appMessages, itemMessages } from '../../i18n/messages';
import type { RItem } from '../../models/database';
import { getItemByRemoteId, saveItem } from '../../models/items';
import { getPlatform } from '../../platform/platformHelpers';

const track = (name: string, meta?: object) =>
  void trackEvent({ name, meta: { platform: getPlatform(), ...meta } });

/** Stores what the editor hands over. */
export async function onChangeItem(item: RItem, kind: 'CREATE' | 'EDIT'): Promise<void> {
  await saveItem({ ...item, updated: new Date() });
  track(kind === 'CREATE' ? 'item-create' : 'item-update', { source: 'items' });
}

/** Asks, then takes the item out of the catalogue. True once that is stored. */
export async function onDeleteItem(remoteId: string, intl: IntlShape): Promise<boolean> {
  const isConfirmed = await ask(intl, {
    message: intl.formatMessage(itemMessages.deleteItemMessageGeneric),
    yes: appMessages.delete,
    isDestructive: true,
  });
  const item = isConfirmed ? getItemByRemoteId(remoteId) : undefined;
  if (!item) return false;
  const isDeleted = await succeeds(
    () => saveItem({ ...item, deleted: true, updated: new Date() }),
    intl,
  );
  if (isDeleted) track('item-delete');
  return isDeleted;
}
