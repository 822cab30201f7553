import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import { CurrencyOption } from '../revenueCurrency';
import type { RadioOption } from './RadioGroup';

const symbols: Partial<Record<string, string>> = {
  [CurrencyOption.GBP]: '£',
  [CurrencyOption.EUR]: '€',
};

/** The ranges in the currency's symbol. What is stored reads the same in every language. */
export function revenueOptions(currency: string, preferNotToAnswer: string): RadioOption[] {
  const symbol = symbols[currency] ?? '$';
  const [first, ...limits] = ['5,000', '10,000', '50,000', '100,000', '250,000'].map(
    amount => `${symbol}${amount}`,
  );
  const ranges = limits.map((limit, index) => `${limits[index - 1] ?? first} – ${limit}`);
  return [
    ...[`< ${first}`, ...ranges, `${limits.at(-1)}+`].map(label => ({
      label,
      value: label.replace('–', '-'),
    })),
    { label: preferNotToAnswer, value: onboardingMessages.preferNotToAnswer.defaultMessage },
  ];
}
