import { useIntl } from 'react-intl';
import { Spacer } from '../../../components/containers';
import { useField } from '../../../components/form';
import { OnboardingText, OnboardingTitle } from '../../../components/text';
import { titleize } from '../../../components/values';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import { RadioGroup } from './RadioGroup';
import { StepPage } from './StepPage';
import type { StepProps } from './stepProps';

const sizes = ['1', '2 - 4', '5 - 9', '10 - 19', '20+'].map(label => ({
  label,
  value: label.replaceAll(' ', ''),
}));

export function BusinessSizeScreen({ form }: Pick<StepProps, 'form'>) {
  const { formatMessage } = useIntl();
  const { value } = useField(form, 'businessSize');
  const employees = titleize(formatMessage(onboardingMessages.numberOfEmployees));
  return (
    <StepPage accessibilityLabel="Business size screen">
      <OnboardingTitle role="heading">
        {formatMessage(onboardingMessages.businessSizePrompt)}
      </OnboardingTitle>
      <Spacer size={3} />
      <OnboardingText>{employees}</OnboardingText>
      <Spacer />
      <RadioGroup
        accessibilityLabel={employees}
        options={sizes}
        value={value as string}
        onChange={size => form.setFieldValue('businessSize', size)}
      />
    </StepPage>
  );
}
