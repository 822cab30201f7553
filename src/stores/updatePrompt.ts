import { appMessages } from '../i18n/messages/appMessages';
import { staticIntl } from '../i18n/staticIntl';
import { openAppUpdate } from '../platform/openAppUpdate';
import { showAlert } from '../seams/alerts';

/** Offers the newest version of the app. */
export const showUpdatePrompt = (): void =>
  showAlert({
    title: staticIntl.formatMessage(appMessages.updatePromptTitle),
    message: staticIntl.formatMessage(appMessages.updatePromptMessage),
    buttons: [
      { text: staticIntl.formatMessage(appMessages.cancel), style: 'cancel' },
      {
        text: staticIntl.formatMessage(appMessages.install),
        isPreferred: true,
        onPress: openAppUpdate,
      },
    ],
  });
