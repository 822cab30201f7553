import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { useActionSheet } from '../../../components/actionSheet';
import { RoundedButton } from '../../../components/buttons';
import { Spacer } from '../../../components/containers';
import { useField } from '../../../components/form';
import { PictureIcon } from '../PictureIcon';
import { PhotoImage } from '../../../components/photos';
import { CenteredSection, PhotoClickableRow } from '../../../components/rows';
import { OnboardingLargeSecondaryText, OnboardingTitle, Text } from '../../../components/text';
import { Colors } from '../../../components/theme';
import { PhotoTypes } from '../../../domain/docTypes';
import { appMessages } from '../../../i18n/messages/appMessages';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import type { RPhoto } from '../../../models/database';
import { showPhotoActionSheet } from '../../../components/photos/photoCapture';
import { ContinueButton } from '../ContinueButton';
import { StepPage } from './StepPage';
import type { StepProps } from './stepProps';

export function LogoScreen({ form, onContinue }: Pick<StepProps, 'form' | 'onContinue'>) {
  const { formatMessage } = useIntl();
  const { showActionSheetWithOptions } = useActionSheet();
  const photo = useField(form, 'photo').value as RPhoto | undefined;
  const hasPhoto = photo !== undefined && !photo.deleted;
  const chooseLabel = formatMessage(
    hasPhoto ? onboardingMessages.logoChangeImage : onboardingMessages.logoChooseImage,
  );

  const choose = async () => {
    const answer = await showPhotoActionSheet({
      photo: photo && { ...photo },
      photoType: PhotoTypes.LOGO,
      allowDeleting: true,
      showActionSheetWithOptions,
    });
    const [chosen] = [answer ?? []].flat();
    if (chosen) form.setFieldValue('photo', chosen);
  };

  return (
    <StepPage
      accessibilityLabel="Logo Screen"
      footer={
        <>
          <RoundedButton accessibilityLabel={chooseLabel} onPress={() => void choose()}>
            <Text style={styles.choose}>{chooseLabel}</Text>
          </RoundedButton>
          <ContinueButton text={formatMessage(appMessages.continue)} onPress={onContinue} />
        </>
      }
    >
      <OnboardingTitle role="heading">
        {formatMessage(onboardingMessages.logoPrompt)}
      </OnboardingTitle>
      <Spacer />
      <OnboardingLargeSecondaryText>
        {formatMessage(onboardingMessages.logoMessage)}
      </OnboardingLargeSecondaryText>
      <Spacer size={4} />
      <View style={styles.frame}>
        {hasPhoto ? (
          <CenteredSection>
            <PhotoClickableRow accessibilityLabel="Logo" onPress={() => void choose()}>
              <PhotoImage
                photo={photo}
                fileName={photo.fileName}
                photoDownloaded={(fileName, md5) =>
                  form.setFieldValue('photo', { ...photo, fileName, md5 })
                }
              />
            </PhotoClickableRow>
          </CenteredSection>
        ) : (
          <View style={styles.empty}>
            <PictureIcon />
          </View>
        )}
      </View>
    </StepPage>
  );
}

const styles = StyleSheet.create({
  frame: {
    alignItems: 'center',
    borderWidth: 1,
    borderColor: Colors.slate._200,
    borderRadius: 8,
    overflow: 'hidden',
  },
  empty: { paddingVertical: 70 },
  choose: { fontWeight: '500' },
});
