import type { IntlShape } from 'react-intl';
import { showAlert } from '../../components/alerts';
import { appMessages, settingsMessages } from '../../i18n/messages';
import { TriggerAction } from '../../payments/accounts/promptTriggers';

interface CurrencyChoice {
  /** In lower case. */
  providersCurrencies: readonly string[];
  isAnyPaymentsProviderAcceptingAndEnabled: boolean;
  newCurrency: string;
  setFieldValue: (name: 'currency', code: string) => void;
  handlePromptTriggerAction: (trigger: TriggerAction) => unknown;
  setTempCurrency: (code: string) => void;
  intl: IntlShape;
}

export const alertCurrencyUpdated = (newCurrency: string, intl: IntlShape): void =>
  showAlert({
    title: intl.formatMessage(settingsMessages.currencyUpdatedTitle),
    message: intl.formatMessage(settingsMessages.currencyUpdatedMessage, { newCurrency }),
    buttons: [{ text: intl.formatMessage(appMessages.continue) }],
  });

/** Puts a chosen currency into the form. Online payments may have something to say about it. */
export function handleSelectCurrency(choice: CurrencyChoice): void {
  const { newCurrency, providersCurrencies } = choice;
  choice.setFieldValue('currency', newCurrency);
  if (providersCurrencies.length === 0 || !choice.isAnyPaymentsProviderAcceptingAndEnabled) {
    alertCurrencyUpdated(newCurrency, choice.intl);
    return;
  }
  choice.setTempCurrency(newCurrency);
  choice.handlePromptTriggerAction(
    providersCurrencies.includes(newCurrency.toLowerCase())
      ? TriggerAction.FIX_CURRENCY_MISMATCH
      : TriggerAction.CHANGE_TO_UNSUPPORTED_CURRENCY,
  );
}
