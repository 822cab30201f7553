import type { IntlShape } from 'react-intl';
import { ask } from '../../components/ask';
import { appMessages, type MessageDefinition, settingsMessages } from '../../i18n/messages';

/** Asks before this device forgets edits that the server doesn't have. `action` names what would make it forget. */
export const confirmLosingEdits = (action: MessageDefinition, intl: IntlShape): Promise<boolean> =>
  ask(intl, {
    message: intl.formatMessage(settingsMessages.lastSyncFailed, {
      action: intl.formatMessage(action),
    }),
    yes: appMessages.ok,
  });
