import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { Spacer } from '../../../components/containers';
import { OnboardingInputField } from '../../../components/form';
import { OnboardingLargeSecondaryText, OnboardingLargeText } from '../../../components/text';
import { keyValueStore } from '../../../platform/keyValue';
import { AsyncStorageKeys } from '../../../config/keys';
import { requestNotificationPermissions } from '../../../delivery/notifications';
import { isFrontLoadOnboardingEnabled } from '../../../stores/flagIdentity';
import { getDialCodeFromCountryCode } from '../../../i18n/dialCodes';
import {
  invoiceMessages,
  type MessageDefinition,
  onboardingMessages,
  settingsMessages,
} from '../../../i18n/messages';
import { onBackKey } from '../../../platform/backKey';

import { AddressAutocomplete } from '../lookup/AddressAutocomplete';
import { IndustryAutocomplete } from '../lookup/IndustryAutocomplete';
import { addRequiredLabel, OnboardingV2RouteName } from '../onboardingSteps';
import { getOnboardingLastPage, setOnboardingLastPage } from '../progress';
import { PhoneInput } from './PhoneInput';
import { StepPage } from './StepPage';
import type { StepProps } from './stepProps';

const NOTIFICATION_QUESTION_DELAY = 2000;

/** From here on a restart of the app leads back into the onboarding. */
async function rememberStart(): Promise<void> {
  if (await getOnboardingLastPage()) return;
  const withPayments = await isFrontLoadOnboardingEnabled();
  // That may take a while, in which the user has gone on.
  if (await getOnboardingLastPage()) return;
  await setOnboardingLastPage(OnboardingV2RouteName.BUSINESS_DETAILS, withPayments);
}

export function BusinessDetailsScreen({ form }: Pick<StepProps, 'form'>) {
  const { formatMessage } = useIntl();
  const required = (message: MessageDefinition) => addRequiredLabel(formatMessage(message));
  const [phone] = useState(() => ({
    initialNumber: form.values.contactPhone,
    initialCallingCode: form.values.contactPhoneDialCode,
  }));

  useEffect(() => {
    void rememberStart();
    // Asked even if the user has gone on to the next question by then.
    setTimeout(requestNotificationPermissions, NOTIFICATION_QUESTION_DELAY);
    return onBackKey(() => true);
  }, []);

  return (
    <StepPage accessibilityLabel="Business details screen" followsGrowth>
      <OnboardingLargeText role="heading">
        {formatMessage(settingsMessages.businessDetailsTitle)}
      </OnboardingLargeText>
      <Spacer size={3} />
      <OnboardingLargeSecondaryText>
        {formatMessage(onboardingMessages.businessDetailsSubtitle)}
      </OnboardingLargeSecondaryText>
      <Spacer size={4} />
      <OnboardingInputField
        form={form}
        name="companyName"
        label={required(onboardingMessages.businessName)}
        accessibilityLabel="Business name field"
      />
      <Spacer size={3.5} />
      <AddressAutocomplete
        form={form}
        name="companyAddressLine1"
        label={required(onboardingMessages.addressLabel)}
      />
      <Spacer size={3.5} />
      <PhoneInput
        {...phone}
        label={required(invoiceMessages.clientPhonePlaceholder)}
        onChangeNumber={(number, country) => {
          form.setFieldValue('contactPhone', number);
          form.setFieldValue('contactPhoneCountryCode', country);
        }}
        onChangeCountry={country => {
          form.setFieldValue('contactPhoneCountryCode', country);
          form.setFieldValue('contactPhoneDialCode', getDialCodeFromCountryCode(country));
          void keyValueStore.setItem(AsyncStorageKeys.PHONE_NUMBER_COUNTRY_CODE, country);
        }}
      />
      <Spacer size={3.5} />
      <IndustryAutocomplete
        form={form}
        name="companyIndustry"
        label={required(onboardingMessages.industryLabel)}
      />
    </StepPage>
  );
}
