import { Keyboard } from 'react-native';
import type { IntlShape } from 'react-intl';
import { appMessages, invoiceMessages } from '../i18n/messages';
import { showAlert } from './dialogs/alertQueue';
import type { FormState } from './form/createForm';
import { focusInvalidField } from './form/focusInvalidField';
import { depositAmountError } from './validators';

interface GoesBack {
  goBack(): void;
}

/** Lets the user choose between what was typed and leaving it. Resolves to whether it is given up. */
export const askToDiscard = (message: string, intl: IntlShape): Promise<boolean> =>
  new Promise(resolve =>
    showAlert({
      title: '',
      message,
      isDismissable: true,
      onDismiss: () => resolve(false),
      buttons: [
        {
          text: intl.formatMessage(appMessages.discard),
          style: 'destructive',
          onPress: () => resolve(true),
        },
        {
          text: intl.formatMessage(appMessages.edit),
          onPress: () => {
            resolve(false);
            focusInvalidField();
          },
        },
      ],
    }),
  );

/**
 * What leaving a form means, for the header's back button and the phone's back key alike: an
 * unchanged form is just left, a valid one submitted (its submit handler saves and leaves), and
 * with an invalid one the user chooses. Resolves to true once the screen is left or saved, to
 * false when the user stays, also because saving failed.
 */
export async function onBackHandlerFunction(
  form: FormState,
  navigation: GoesBack,
  intl: IntlShape,
): Promise<boolean> {
  Keyboard.dismiss();
  if (!form.dirty) {
    navigation.goBack();
    return true;
  }
  if (form.isValid) return form.submitForm().catch(() => false);

  form.touchAll();
  const { errors } = form;
  const isDepositTooHigh = Object.values(errors).includes(depositAmountError(intl));
  const message = isDepositTooHigh
    ? invoiceMessages.dataDiscardErrorDepositAmount
    : invoiceMessages.dataDiscardError;
  const isDiscarded = await askToDiscard(intl.formatMessage(message), intl);
  if (isDiscarded) navigation.goBack();
  return isDiscarded;
}
