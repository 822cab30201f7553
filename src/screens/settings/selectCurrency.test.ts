import { expect, it } from 'vitest';
import { alertQueue } from '../../components/dialogs/alertQueue';
import { intlFor } from '../../i18n/staticIntl';
import { handleSelectCurrency } from './selectCurrency';

it.each<[string, string[], boolean, string]>([
  ['nobody pays online', ['eur'], false, 'alert'],
  ['no provider names its currency', [], true, 'alert'],
  ['a provider has it', ['eur'], true, 'fix-currency-mismatch'],
  ['no provider has it', ['usd', 'cad'], true, 'change-to-unsupported-currency'],
])('a new currency when %s', (_, providersCurrencies, isPaying, answer) => {
  const calls: unknown[] = [];
  handleSelectCurrency({
    providersCurrencies,
    isAnyPaymentsProviderAcceptingAndEnabled: isPaying,
    newCurrency: 'EUR',
    setFieldValue: (...field) => calls.push(field),
    handlePromptTriggerAction: trigger => calls.push(trigger),
    setTempCurrency: code => calls.push(code),
    intl: intlFor('en-US'),
  });
  const alert = alertQueue.current();
  alert?.answer(undefined);
  expect(calls).toEqual([['currency', 'EUR'], ...(answer === 'alert' ? [] : ['EUR', answer])]);
  expect(alert !== undefined).toBe(answer === 'alert');
});
