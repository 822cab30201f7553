import { appMessages } from '../i18n/messages/appMessages';
import { settingsMessages } from '../i18n/messages/settingsMessages';
import { type AlertRequest, showAlert } from '../seams/alerts';
import { invoke } from './invoke';

type Message = (typeof settingsMessages)[keyof typeof settingsMessages];

interface MessageFormatter {
  formatMessage(message: Message): unknown;
}

export async function requestAccountDeletion(sessionToken: string): Promise<void> {
  try {
    await invoke('POST', 'account-delete/request', undefined, sessionToken);
  } catch {
    throw new Error('Account Deletion failed');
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
