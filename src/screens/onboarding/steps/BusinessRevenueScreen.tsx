import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { Spacer } from '../../../components/containers';
import { DropdownField } from '../../../components/form';
import { OnboardingTitle } from '../../../components/text';
import { titleize, titleizeAll } from '../../../components/values';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import { CurrencyOption, getDefaultRevenueCurrency } from '../revenueCurrency';
import { RadioGroup } from './RadioGroup';
import { revenueOptions } from './revenueOptions';
import { StepPage } from './StepPage';
import type { StepProps } from './stepProps';

const currencies = [
  { message: onboardingMessages.revenueUSD, value: CurrencyOption.USD },
  { message: onboardingMessages.revenueGBP, value: CurrencyOption.GBP },
  { message: onboardingMessages.revenueAUD, value: CurrencyOption.AUD },
  { message: onboardingMessages.revenueCAD, value: CurrencyOption.CAD },
  { message: onboardingMessages.revenueEUR, value: CurrencyOption.EUR },
  { message: onboardingMessages.revenueOther, value: CurrencyOption.OTHER },
];

export function BusinessRevenueScreen({ form }: Pick<StepProps, 'form'>) {
  const { formatMessage } = useIntl();
  const [revenue, setRevenue] = useState(() => {
    const { currency, amount } = form.values.businessAnnualRevenue;
    return { currency: currency || getDefaultRevenueCurrency(), amount };
  });
  const { currency, amount } = revenue;
  const prompt = formatMessage(onboardingMessages.businessRevenuePrompt);

  // The currency shown at first belongs to an answer only when there is an amount.
  useEffect(() => {
    if (revenue.amount) form.setFieldValue('businessAnnualRevenue', revenue);
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  const answer = (next: typeof revenue) => {
    setRevenue(next);
    form.setFieldValue('businessAnnualRevenue', next);
  };

  return (
    <StepPage accessibilityLabel="Business annual revenue screen">
      <OnboardingTitle role="heading">{prompt}</OnboardingTitle>
      <Spacer size={3} />
      <DropdownField
        form={form}
        name="businessAnnualRevenue"
        label={titleizeAll(formatMessage(onboardingMessages.revenueCurrency))}
        accessibilityLabel="Business annual revenue currency"
        maxHeight={300}
        value={currency}
        data={currencies.map(({ message, value }) => ({
          label: formatMessage(message),
          value: value as string,
        }))}
        onChange={chosen => answer({ currency: chosen, amount })}
      />
      <Spacer size={3} />
      <RadioGroup
        accessibilityLabel={prompt}
        options={revenueOptions(
          currency,
          titleize(formatMessage(onboardingMessages.preferNotToAnswer)),
        )}
        value={amount}
        onChange={chosen => answer({ currency, amount: chosen })}
      />
    </StepPage>
  );
}
