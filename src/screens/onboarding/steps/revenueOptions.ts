import { localeStore } from '../../../i18n/localeStore';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import { CurrencyOption } from '../revenueCurrency';
import type { RadioOption } from './RadioGroup';

const symbols: Partial<Record<string, string>> = {
  [CurrencyOption.GBP]: '£',
  [CurrencyOption.EUR]: '€',
};

const limits = [5000, 10_000, 50_000, 100_000, 250_000];

function ranges(write: (amount: number) => string): string[] {
  const [first = '', ...others] = limits.map(write);
  const between = others.map((limit, index) => `${others[index - 1] ?? first} – ${limit}`);
  return [`< ${first}`, ...between, `${others.at(-1)}+`];
}

/** The ranges as the user writes money. What is stored reads the same in every language. */
export function revenueOptions(currency: string, preferNotToAnswer: string): RadioOption[] {
  const stored = ranges(
    amount => `${symbols[currency] ?? '$'}${amount.toLocaleString('en-US')}`,
  ).map(range => range.replace('–', '-'));
  const money = new Intl.NumberFormat(localeStore.numberLocale, {
    style: 'currency',
    // An earlier answer may hold any text.
    currency: /^[A-Z]{3}$/i.test(currency) ? currency : CurrencyOption.USD,
    currencyDisplay: 'narrowSymbol',
    maximumFractionDigits: 0,
  });
  const shown = ranges(amount => money.format(amount));
  return [
    ...stored.map((value, index) => ({ value, label: shown[index] ?? value })),
    { label: preferNotToAnswer, value: onboardingMessages.preferNotToAnswer.defaultMessage },
  ];
}
