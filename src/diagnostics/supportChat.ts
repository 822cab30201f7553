import { Env } from '../config/env';
import { appMessages } from '../i18n/messages/appMessages';
import { settingsMessages } from '../i18n/messages/settingsMessages';
import { staticIntl } from '../i18n/staticIntl';
import { writeEmail } from '../platform/openEmailApp';
import { supportChatSdk } from '../platform/supportChatSdk';
import { showAlert } from '../seams/alerts';
import { setNetworkBlocking } from '../seams/overlay';
import { failureText } from './failureText';
import { logError } from './logError';

export * from './chatSession';

// The chat needs this long after a log-in before it shows the right user's conversations.
const openingDelay = 2000;

const afterOpeningDelay = () => new Promise(resolve => setTimeout(resolve, openingDelay));

/** Says what went wrong, with a way to the support chat. */
export function alertFailure(error: unknown): void {
  showAlert({
    title: staticIntl.formatMessage(appMessages.error),
    message: failureText(error),
    buttons: [
      {
        text: staticIntl.formatMessage(settingsMessages.support),
        onPress: () => void showIntercom(),
      },
      { text: staticIntl.formatMessage(appMessages.ok) },
    ],
  });
}

function reportFailure(error: unknown): void {
  setNetworkBlocking(false);
  void logError(error, 'intercom');
  alertFailure(error);
}

/** Opens the support chat, or an e-mail where there is none, with a message already written when one is given. Never rejects. */
export async function showIntercom(message?: string): Promise<void> {
  if (!supportChatSdk.connected) {
    await writeEmail(Env.SUPPORT_EMAIL, message).catch(error => logError(error, 'intercom'));
    return;
  }
  setNetworkBlocking(true);
  await afterOpeningDelay();
  setNetworkBlocking(false);
  try {
    if (message) await supportChatSdk.current.presentMessageComposer(message);
    else await supportChatSdk.current.presentMessenger();
  } catch (error) {
    reportFailure(error);
  }
}

export async function showIntercomForUser(userId: string): Promise<void> {
  setNetworkBlocking(true);
  try {
    await supportChatSdk.current.loginUser({ userId });
  } catch (error) {
    reportFailure(error);
    return;
  }
  await afterOpeningDelay();
  setNetworkBlocking(false);
  await supportChatSdk.current.presentMessenger();
}
