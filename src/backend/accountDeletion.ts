import { appMessages } from '../i18n/messages/appMessages';
import { settingsMessages } from '../i18n/messages/settingsMessages';
import { type AlertRequest, showAlert } from '../seams/alerts';
import { setNetworkBlocking } from '../seams/overlay';
import { invoke } from './invoke';
import { COVERED_CALL } from './withTimeout';

type Message = (typeof settingsMessages)[keyof typeof settingsMessages];

interface MessageFormatter {
  formatMessage(message: Message): unknown;
}

export async function requestAccountDeletion(sessionToken: string): Promise<void> {
  // The answer may take a while, and nothing else shows that the request is on its way.
  setNetworkBlocking(true);
  try {
    await invoke('POST', 'account-delete/request', undefined, sessionToken, COVERED_CALL);
  } catch {
    throw new Error('Account Deletion failed');
  } finally {
    setNetworkBlocking(false);
  }
}

/** Asks first, then hands the request in; the account itself is deleted after an e-mail. */
export async function startAccountDeletion(intl: MessageFormatter, sessionToken: string) {
  const textOf = (message: Message) => String(intl.formatMessage(message));
  const ok = textOf(appMessages.ok as Message);
  const tell = (message: Message, buttons: AlertRequest['buttons'] = [{ text: ok }]) =>
    showAlert({ title: '', message: textOf(message), buttons, isDismissable: false });

  const request = () =>
    requestAccountDeletion(sessionToken).then(
      () => tell(settingsMessages.accountDeletionRequestedMessage),
      () => tell(settingsMessages.accountDeletionFailedMessage),
    );

  tell(settingsMessages.accountDeletionStartMessage, [
    { text: textOf(appMessages.cancel as Message), style: 'cancel' },
    { text: ok, onPress: () => void request() },
  ]);
}
