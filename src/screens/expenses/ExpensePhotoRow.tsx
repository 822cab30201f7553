import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { useActionSheet } from '../../components/actionSheet';
import { Icon } from '../../components/icons';
import { PhotoImage } from '../../components/photos';
import { PhotoClickableRow, Row } from '../../components/rows';
import { succeeds } from '../../components/succeeds';
import { PlaceholderText } from '../../components/text';
import { PhotoTypes } from '../../domain/docTypes';
import { expenseMessages } from '../../i18n/messages';
import type { RPhoto } from '../../models/database';
import { showPhotoActionSheet } from '../../components/photos/photoCapture';
import { getPhotoByRemoteId, savePhoto } from '../../models/photos';

interface ExpensePhotoRowProps {
  photoRemoteId: string | null | undefined;
  /** The photo is stored; the expense doesn't know of it yet. */
  onAdd: (photo: RPhoto) => void;
  onOpen: (photo: RPhoto) => void;
}

/** The picture of the receipt, or the way to add one. */
export function ExpensePhotoRow({ photoRemoteId, onAdd, onOpen }: ExpensePhotoRowProps) {
  const intl = useIntl();
  const { showActionSheetWithOptions } = useActionSheet();
  const [photo, setPhoto] = useState(() => getPhotoByRemoteId(photoRemoteId));

  const add = async () => {
    Keyboard.dismiss();
    const taken = await showPhotoActionSheet({
      photoType: PhotoTypes.EXPENSE,
      showActionSheetWithOptions,
    });
    const picture = [taken ?? []].flat()[0];
    if (!picture || !(await succeeds(() => savePhoto(picture), intl))) return;
    setPhoto(picture);
    onAdd(picture);
  };

  if (!photo) {
    return (
      <Row
        clickable
        centerRight
        accessibilityLabel="Expense add photo"
        onPress={() => void add()}
        left={<PlaceholderText>{intl.formatMessage(expenseMessages.addPhoto)}</PlaceholderText>}
        right={
          <Icon
            name="paperclip"
            size={20}
            type="placeholder"
            testID="expense-photo-paperclip-icon"
          />
        }
      />
    );
  }
  return (
    <PhotoClickableRow accessibilityLabel="Select expense photo" onPress={() => onOpen(photo)}>
      <PhotoImage
        photo={photo}
        fileName={photo.fileName}
        photoDownloaded={(fileName, md5) =>
          setPhoto({ ...photo, fileName, md5, updated: new Date() })
        }
      />
    </PhotoClickableRow>
  );
}
