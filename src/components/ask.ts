import { Keyboard } from 'react-native';
import type { IntlShape } from 'react-intl';
import { showAlert } from './alerts';
import { appMessages, invoiceMessages, type MessageDefinition } from '../i18n/messages';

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

/** For what was deleted on another device while it was edited here. Resolves to whether it is to come back. */
export const askWhetherToRestore = (question: MessageDefinition, intl: IntlShape) =>
  new Promise<boolean>(resolve =>
    showAlert({
      title: '',
      message: intl.formatMessage(question),
      buttons: [
        {
          text: intl.formatMessage(appMessages.delete),
          style: 'destructive',
          onPress: () => resolve(false),
        },
        {
          text: intl.formatMessage(invoiceMessages.restore),
          isPreferred: true,
          onPress: () => resolve(true),
        },
      ],
    }),
  );
