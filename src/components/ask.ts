import { Keyboard } from 'react-native';
import type { IntlShape } from 'react-intl';
import { showAlert } from './alerts';
import { appMessages, type MessageDefinition } from '../i18n/messages';

interface Question {
  title?: string;
  message: string;
  /** What agrees. */
  yes: MessageDefinition;
  isDestructive?: boolean;
}

/** Asks before something that can't be taken back. Resolves to whether the user agreed. */
export function ask(
  intl: IntlShape,
  { title = '', message, yes, isDestructive = false }: Question,
): Promise<boolean> {
  Keyboard.dismiss();
  return new Promise(resolve => {
    const agree = { text: intl.formatMessage(yes), onPress: () => resolve(true) };
    const cancel = {
      text: intl.formatMessage(appMessages.cancel),
      style: 'cancel' as const,
      onPress: () => resolve(false),
    };
    showAlert({
      title,
      message,
      buttons: isDestructive
        ? [{ ...agree, style: 'destructive' }, cancel]
        : [cancel, { ...agree, isPreferred: true }],
      onDismiss: () => resolve(false),
    });
  });
}
