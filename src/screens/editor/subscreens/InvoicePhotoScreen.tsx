import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { useActionSheet } from '../../../components/actionSheet';
import { HeaderButton } from '../../../components/buttons';
import { ScreenScrollView } from '../../../components/containers';
import { MultilineFieldLarge, MultilineFieldSmall } from '../../../components/form';
import { PhotoImage } from '../../../components/photos';
import { HorizontalSeparator, PhotoClickableRow, Section } from '../../../components/rows';
import { type DocTypes, PhotoTypes } from '../../../domain/docTypes';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoicePhoto, RPhoto } from '../../../models/database';
import { showPhotoActionSheet } from '../../../components/photos/photoCapture';
import { defaultPhoto, getPhotoByRemoteId, savePhoto } from '../../../models/photos';
import type { ScreenProps, WithBack } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import { isAndroid } from '../../../platform/platformHelpers';
import { useDocumentForm } from './useDocumentForm';

declare module '../../../navigation/routes' {
  interface EditorFormParams {
    InvoicePhotoScreen: {
      photo: RInvoicePhoto;
      onSubmit: (photo: RInvoicePhoto) => unknown;
      onDelete: (photo: RInvoicePhoto, goBack: boolean) => unknown;
      docType?: DocTypes;
    } & WithBack;
  }
}

type Props = ScreenProps<'InvoicePhotoScreen'>;
type PhotoValues = RInvoicePhoto & { photoChanged?: boolean };

export const invoicePhotoNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: invoiceMessages.photoTitle,
    backLabel: 'Invoice photo back',
    route,
    right: () => (
      <HeaderButton
        iconName="delete"
        accessibilityLabel="Delete photo button"
        onPress={() => {
          const { photo, onDelete } = route.params;
          if (photo.photoRemoteId) onDelete(photo, true);
        }}
      />
    ),
  });

export function InvoicePhotoScreen({ navigation, route: { params } }: Props) {
  const { formatMessage } = useIntl();
  const { showActionSheetWithOptions } = useActionSheet();
  // A picture that isn't on this device yet is replaced under the key that the document knows.
  const [picture, setPicture] = useState<RPhoto>(
    () =>
      getPhotoByRemoteId(params.photo.photoRemoteId) ?? {
        ...defaultPhoto(),
        remoteId: params.photo.photoRemoteId,
      },
  );
  const hasImage = Boolean(picture.fileName);

  const form = useDocumentForm<PhotoValues>({
    navigation,
    getInitialValues: () => params.photo,
    toResult: ({ remoteId, photoRemoteId, name, description }) => [
      { remoteId, photoRemoteId, name, description },
    ],
    // An older copy would undo what a sync has stored of the picture since.
    beforeHanding: ({ photoChanged }) =>
      photoChanged && hasImage ? savePhoto(picture) : undefined,
    hand: params.onSubmit,
  });

  const replace = async () => {
    if (isAndroid()) Keyboard.dismiss();
    const taken = await showPhotoActionSheet({
      photo: picture,
      photoType: PhotoTypes.INVOICE,
      showActionSheetWithOptions,
    });
    const photo = [taken ?? []].flat()[0];
    if (!photo) return;
    setPicture(photo);
    form.setFieldValue('photoChanged', true);
  };

  return (
    <ScreenScrollView>
      <Section>
        <PhotoClickableRow
          accessibilityLabel={
            hasImage ? 'Select photo button (photo loaded)' : 'Select photo button'
          }
          onPress={() => void replace()}
        >
          <PhotoImage
            photo={picture}
            fileName={picture.fileName ?? undefined}
            photoDownloaded={(fileName, md5) =>
              setPicture(known => ({ ...known, fileName, md5, updated: new Date() }))
            }
          />
        </PhotoClickableRow>
      </Section>
      <Section>
        <MultilineFieldSmall
          form={form}
          name="name"
          placeholder={formatMessage(invoiceMessages.descriptionPlaceholder)}
          accessibilityLabel="Invoice photo description field"
        />
        <HorizontalSeparator />
        <MultilineFieldLarge
          form={form}
          name="description"
          placeholder={formatMessage(invoiceMessages.additionalDetailsTitle)}
          accessibilityLabel="Invoice photo additional details field"
        />
      </Section>
    </ScreenScrollView>
  );
}
