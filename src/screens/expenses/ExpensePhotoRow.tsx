import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { Icon } from '../../components/icons';
import { PhotoImage } from '../../components/photos';
import { PhotoClickableRow, Row } from '../../components/rows';
import { PlaceholderText } from '../../components/text';
import { expenseMessages } from '../../i18n/messages';
import type { RPhoto } from '../../models/database';
import { getPhotoByRemoteId, savePhoto } from '../../models/photos';
import { onPictureTaken, openVeryfiLens } from './lens';

interface ExpensePhotoRowProps {
  photoRemoteId: string | null | undefined;
  /** The photo is stored; the expense doesn't know of it yet. */
  onAdd: (photo: RPhoto) => void;
  onOpen: (photo: RPhoto) => void;
}

/** The picture of the receipt, or the way to add one. */
export function ExpensePhotoRow({ photoRemoteId, onAdd, onOpen }: ExpensePhotoRowProps) {
  const intl = useIntl();
  const [photo, setPhoto] = useState(() => getPhotoByRemoteId(photoRemoteId));

  const add = () => {
    Keyboard.dismiss();
    void openVeryfiLens(
      onPictureTaken(async picture => {
        await savePhoto(picture);
        setPhoto(picture);
        onAdd(picture);
      }),
    );
  };

  if (!photo) {
    return (
      <Row
        clickable
        centerRight
        accessibilityLabel="Expense add photo"
        onPress={add}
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
