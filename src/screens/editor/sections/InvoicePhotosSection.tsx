import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { useActionSheet } from '../../../components/actionSheet';
import { Spinner } from '../../../components/banners';
import { Icon } from '../../../components/icons';
import { NavigationRow, Row, Section } from '../../../components/rows';
import { PlaceholderText, SecondaryText, Text } from '../../../components/text';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { PhotoTypes } from '../../../domain/docTypes';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoicePhoto, RPhoto } from '../../../models/database';
import { defaultInvoicePhoto } from '../../../models/documents/record';
import { showPhotoActionSheet } from '../../../components/photos/photoCapture';
import { savePhoto } from '../../../models/photos';
import { getPlatform, isAndroid } from '../../../platform/platformHelpers';

interface PhotosProps {
  photos?: readonly RInvoicePhoto[] | null;
  onPhotoPress: (photo: RInvoicePhoto) => void;
  onPhotoDelete: (photo: RInvoicePhoto) => void;
  onPhotoAdd: (photo: RInvoicePhoto) => void;
}

export function InvoicePhotosSection({
  photos,
  onPhotoPress,
  onPhotoDelete,
  onPhotoAdd,
}: PhotosProps) {
  const title = useIntl().formatMessage(invoiceMessages.photoTitle);
  return (
    <Section>
      {photos?.map((photo, index) => (
        <NavigationRow
          key={photo.remoteId}
          separator
          accessibilityLabel={photo.name || `${title} #${index + 1}`}
          onPress={() => onPhotoPress(photo)}
          onLongPress={() => onPhotoDelete(photo)}
          left={
            <>
              <Text numberOfLines={3} ellipsizeMode="tail">
                {photo.name || `${title} #${index + 1}`}
              </Text>
              {photo.description ? (
                <SecondaryText numberOfLines={3} ellipsizeMode="tail">
                  {photo.description}
                </SecondaryText>
              ) : null}
            </>
          }
        />
      ))}
      <AddPhotoButton onPhotoAdd={onPhotoAdd} onPhotoPress={onPhotoPress} />
    </Section>
  );
}

/** Stores a picture and gives what links it to the document. */
async function storePhoto(photo: RPhoto): Promise<RInvoicePhoto> {
  const { remoteId } = await savePhoto(photo);
  return { ...defaultInvoicePhoto(), photoRemoteId: remoteId };
}

async function addPhotos(
  { showActionSheetWithOptions }: ReturnType<typeof useActionSheet>,
  { onPhotoAdd, onPhotoPress }: Pick<PhotosProps, 'onPhotoAdd' | 'onPhotoPress'>,
  onPicked: () => void,
): Promise<void> {
  if (isAndroid()) Keyboard.dismiss();
  const taken = await showPhotoActionSheet({
    photoType: PhotoTypes.INVOICE,
    multiple: true,
    onPicked,
    showActionSheetWithOptions,
  });
  const photos = [taken ?? []].flat();
  if (photos.length === 0) return;
  void trackEvent({
    name: 'invoice-photo',
    meta: { platform: getPlatform(), action: 'add', number: photos.length },
  });
  const links = await Promise.all(photos.map(storePhoto));
  for (const link of links) onPhotoAdd(link);
  // A single one is most likely to be named at once.
  if (links.length === 1 && links[0]) onPhotoPress(links[0]);
}

export function AddPhotoButton(props: Pick<PhotosProps, 'onPhotoAdd' | 'onPhotoPress'>) {
  const sheet = useActionSheet();
  const [isAdding, setAdding] = useState(false);
  return (
    <Row
      clickable
      centerRight
      accessibilityLabel="Invoice add photo"
      onPress={() => {
        void addPhotos(sheet, props, () => setAdding(true)).finally(() => setAdding(false));
      }}
      left={<PlaceholderText>{useIntl().formatMessage(invoiceMessages.addPhoto)}</PlaceholderText>}
      right={isAdding ? <Spinner /> : <Icon name="paperclip" size={20} type="placeholder" />}
    />
  );
}
