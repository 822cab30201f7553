import { type ComponentProps, useState } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { useActionSheet } from '../../components/actionSheet';
import { ScreenBackground, ScreenScrollView } from '../../components/containers';
import { EmailField, type Form, PhoneField, TextField } from '../../components/form';
import { PhotoImage } from '../../components/photos';
import { PhotoClickableRow, Row, Section, StrongRowText } from '../../components/rows';
import { succeeds } from '../../components/succeeds';
import { emailError, isEmailValid } from '../../components/validators';
import { PhotoTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import { type MessageDefinition, onboardingMessages, settingsMessages } from '../../i18n/messages';
import { showPhotoActionSheet } from '../../components/photos/photoCapture';
import { getPhotoByRemoteId } from '../../models/photos';
import { getSetting } from '../../models/settings';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { useScreenForm } from '../../navigation/useScreenForm';
import { isAndroid } from '../../platform/platformHelpers';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';
import {
  type BusinessForm,
  type BusinessInfo,
  saveBusinessInfo,
  storedBusinessInfo,
} from './businessInfo';

type Props = ScreenProps<'BusinessInfoScreen'> | ScreenProps<'InvoiceBusinessInfoScreen'>;

export const businessInfoNavigationOptions = ({ route }: { route: { params?: object } }) =>
  subScreenHeader({
    title: settingsMessages.businessDetailsTitle,
    backLabel: 'Business info back',
    route,
  });

interface Field extends Partial<ComponentProps<typeof TextField>> {
  name: keyof BusinessInfo;
  caption: MessageDefinition;
  accessibilityLabel: string;
  Control?: typeof TextField;
}

const sections: Field[][] = [
  [
    {
      name: 'companyName',
      caption: onboardingMessages.businessName,
      accessibilityLabel: 'Business name field',
    },
    {
      name: 'contactName',
      caption: onboardingMessages.businessOwnerName,
      accessibilityLabel: 'Business owner name field',
    },
    {
      name: 'companyBusinessNumber',
      caption: onboardingMessages.businessNumber,
      accessibilityLabel: 'Business number field',
    },
  ],
  [
    {
      name: 'companyAddress1',
      caption: onboardingMessages.businessAddressLine1,
      accessibilityLabel: 'Business address 1 field',
    },
    {
      name: 'companyAddress2',
      caption: onboardingMessages.businessAddressLine2,
      accessibilityLabel: 'Business address 2 field',
    },
    {
      name: 'companyAddress3',
      caption: onboardingMessages.businessAddressLine3,
      accessibilityLabel: 'Business address 3 field',
    },
  ],
  [
    {
      name: 'contactEmail',
      caption: onboardingMessages.businessEmail,
      accessibilityLabel: 'Business email field',
      Control: EmailField,
    },
    {
      name: 'contactPhone',
      caption: onboardingMessages.businessPhone,
      accessibilityLabel: 'Business phone field',
      Control: PhoneField,
    },
    {
      name: 'contactMobile',
      caption: onboardingMessages.businessMobile,
      accessibilityLabel: 'Business mobile field',
      Control: PhoneField,
    },
    {
      name: 'contactWebsiteUrl',
      caption: onboardingMessages.businessWebsite,
      accessibilityLabel: 'Business website field',
      keyboardType: 'url',
      autoCapitalize: 'none',
      autoCorrect: false,
    },
  ],
];

const formOf = (info: BusinessInfo): BusinessForm => ({ ...info, photoChanged: false });

const errorsOf = (intl: IntlShape, { contactEmail }: BusinessForm) => ({
  contactEmail:
    !contactEmail || isEmailValid(contactEmail)
      ? undefined
      : emailError(intl, intl.formatMessage(onboardingMessages.businessEmail)),
});

/** The user's own business, as documents name their sender. From a document, that document changes too. */
export function BusinessInfoScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const { showActionSheetWithOptions } = useActionSheet();
  // A copy: nothing of a new logo is stored before the screen is left.
  const [logo, setLogo] = useState(() =>
    getPhotoByRemoteId(getSetting<string>(SettingKeys.CompanyLogo)),
  );
  const form: Form<BusinessForm> = useScreenForm<BusinessForm>({
    navigation,
    getInitialValues: () =>
      formOf((params?.businessInfo as BusinessInfo | undefined) ?? storedBusinessInfo()),
    validate: values => errorsOf(intl, values),
    save(values) {
      // An old document may say what is no longer true.
      const details = form.typedOver(formOf(storedBusinessInfo()));
      void succeeds(() => saveBusinessInfo(details, logo), intl);
      return params?.onSubmit?.(values);
    },
  });
  useUnfinishedForm(form);

  const pickLogo = async () => {
    if (isAndroid()) Keyboard.dismiss();
    const picked = await showPhotoActionSheet({
      photo: logo,
      photoType: PhotoTypes.LOGO,
      allowDeleting: true,
      showActionSheetWithOptions,
    });
    const photo = [picked ?? []].flat()[0];
    if (!photo) return;
    setLogo(photo);
    form.setFieldValue('photoChanged', true);
  };

  return (
    <ScreenBackground>
      <ScreenScrollView>
        <Section>
          <Row
            strong
            left={<StrongRowText>{intl.formatMessage(onboardingMessages.logoTitle)}</StrongRowText>}
          />
          <PhotoClickableRow
            accessibilityLabel="Select photo button"
            onPress={() => void pickLogo()}
          >
            <PhotoImage
              photo={logo}
              fileName={logo?.fileName}
              photoDownloaded={(fileName, md5) =>
                setLogo(current => current && { ...current, fileName, md5 })
              }
            />
          </PhotoClickableRow>
        </Section>
        {sections.map(fields => (
          <Section key={fields[0]?.name}>
            {fields.map(({ caption, Control = TextField, ...field }) => (
              <Control
                key={field.name}
                {...field}
                form={form}
                placeholder={intl.formatMessage(caption)}
              />
            ))}
          </Section>
        ))}
      </ScreenScrollView>
    </ScreenBackground>
  );
}
