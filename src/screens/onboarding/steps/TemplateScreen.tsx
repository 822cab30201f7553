import { useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { RoundedButton } from '../../../components/buttons';
import { Spacer } from '../../../components/containers';
import {
  OnboardingLargeSecondaryText,
  OnboardingText,
  OnboardingTitle,
  Text,
} from '../../../components/text';
import { AppTheme } from '../../../components/theme';
import { titleize, titleizeAll } from '../../../components/values';
import { SettingKeys } from '../../../domain/settingKeys';
import { appMessages } from '../../../i18n/messages/appMessages';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import { getPhotoByRemoteId } from '../../../models/photos';
import { getSetting } from '../../../models/settings';
import { ContinueButton } from '../ContinueButton';
import { TemplateDesignItem } from '../../designs/TemplateDesignItem';
import { chosenLook, TemplateSelection } from '../../designs/TemplateSelection';
import { getBaseWidth } from '../../designs/thumbnailSize';
import { StepPage } from './StepPage';
import type { StepProps } from './stepProps';

/** The stored logo's address, once it has been uploaded. Read while the step shows: the step before may change it. */
function useLogoUrl(): string | undefined {
  const isFocused = useIsFocused();
  const url = useRef<string>(undefined);
  if (isFocused) {
    const logo = getPhotoByRemoteId(getSetting<string>(SettingKeys.CompanyLogo));
    if (logo) url.current = (!logo.deleted && logo.url) || undefined;
  }
  return url.current;
}

function SuggestedTemplate({ logoUrl }: { logoUrl?: string }) {
  const { formatMessage } = useIntl();
  return (
    <>
      <OnboardingText style={styles.centred}>
        {titleize(formatMessage(onboardingMessages.suggestedTemplate))}
      </OnboardingText>
      <View style={styles.suggested}>
        <TemplateDesignItem
          {...chosenLook}
          template={AppTheme.defaultInvoiceTemplate}
          selected
          baseWidth={getBaseWidth('suggested', useWindowDimensions())}
          logoUrl={logoUrl}
        />
      </View>
    </>
  );
}

export function TemplateScreen({ form, onContinue }: Pick<StepProps, 'form' | 'onContinue'>) {
  const { formatMessage } = useIntl();
  const [isSelecting, setIsSelecting] = useState(false);
  const logoUrl = useLogoUrl();
  return (
    <StepPage
      accessibilityLabel="Template screen"
      footer={
        <>
          {isSelecting ? null : (
            <RoundedButton
              accessibilityLabel="Change Template"
              onPress={() => setIsSelecting(true)}
            >
              <Text style={styles.change}>
                {titleizeAll(formatMessage(onboardingMessages.changeTemplate))}
              </Text>
            </RoundedButton>
          )}
          <ContinueButton
            text={titleizeAll(formatMessage(appMessages.continue))}
            onPress={onContinue}
          />
        </>
      }
    >
      <OnboardingTitle role="heading">
        {formatMessage(onboardingMessages.selectTemplate)}
      </OnboardingTitle>
      <Spacer />
      <OnboardingLargeSecondaryText>
        {formatMessage(onboardingMessages.chooseFromTemplates)}
      </OnboardingLargeSecondaryText>
      <Spacer size={3} />
      {isSelecting ? (
        <TemplateSelection
          logoUrl={logoUrl}
          onSelect={template => form.setFieldValue('template', template)}
        />
      ) : (
        <SuggestedTemplate logoUrl={logoUrl} />
      )}
    </StepPage>
  );
}

const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  suggested: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  change: { fontWeight: '500' },
});
