import { copyLocalPhotoToPhotoDirectory, getPhotoPath } from '../../backend/photoFiles';
import { asError, IntlError } from '../../backend/errors';
import { failureText } from '../../diagnostics/failureText';
import { logError } from '../../diagnostics/logError';
import { alertFailure } from '../../diagnostics/supportChat';
import { appMessages } from '../../i18n/messages/appMessages';
import { photoMessages } from '../../i18n/messages/photoMessages';
import { staticIntl } from '../../i18n/staticIntl';
import { PhotoTypes } from '../../domain/docTypes';
import { files } from '../../platform/files';
import { resizeImage } from '../../platform/imageResizer';
import {
  askForLibraryOnOldAndroid,
  MOST_AT_ONCE,
  openCamera,
  openLibrary,
  type PickedImage,
  PickerErrors,
} from '../../platform/photoPicker';
import { getVersion, isAndroid } from '../../platform/platformHelpers';
import { showAlert } from '../../seams/alerts';
import type { RPhoto } from '../../models/database';
import { defaultPhoto } from '../../models/photos';
import { networkingStore } from '../../stores/networkingStore';
import { showActionSheet } from '../actionSheet';
import { alertPhotoPermissions } from '../alerts';

const LONGEST_SIDE = 2048;
const QUALITY = 75;

export function getOptimizedImageDimensions(width: number, height: number) {
  if (width <= LONGEST_SIDE && height <= LONGEST_SIDE) {
    return { finalWidth: width, finalHeight: height };
  }
  return width > height
    ? { finalWidth: LONGEST_SIDE, finalHeight: (height / width) * LONGEST_SIDE }
    : { finalWidth: (width / height) * LONGEST_SIDE, finalHeight: LONGEST_SIDE };
}

const isOfType = ({ path, type }: PickedImage, name: string) =>
  type === `image/${name}` || new RegExp(`\\.${name}|^data:image/${name}`, 'i').test(path);

/** A JPEG of what is transparent is black on Android. WebP photos would be large as PNG, so only logos stay whole. */
const mayBeTransparent = (image: PickedImage, photoType: number) =>
  isOfType(image, 'png') ||
  isOfType(image, 'gif') ||
  (photoType === PhotoTypes.LOGO && isOfType(image, 'webp'));

/** Logos often come as drawings, which are as large as one likes. */
const isDrawing = ({ type }: PickedImage) => type === 'image/svg+xml';
const DRAWING_SIDE = 1024;

const dimensionsOf = (image: PickedImage) => {
  const { width, height } = image;
  const enlarged = isDrawing(image) ? DRAWING_SIDE / Math.max(width, height, 1) : 1;
  return getOptimizedImageDimensions(width * enlarged, height * enlarged);
};

/** Says for us why a picked file is no picture, in the words of the engine that tried to open it. */
class UnreadablePicture extends Error {}

/** Browsers let anybody pick other files too; their picker refuses those in its own words. */
const isNoPicture = (error: unknown) =>
  error instanceof UnreadablePicture || asError(error).message.startsWith('Unsupported file type');

const readableReason = (error: unknown): unknown =>
  isNoPicture(error) ? new IntlError(photoMessages.unreadable) : error;

/** Shrinks the image into the photo folder. The record isn't stored; the caller does that. */
export async function optimizeAndSavePhoto(
  photo: RPhoto | null | undefined,
  image: PickedImage,
  photoType: number,
): Promise<RPhoto> {
  const { finalWidth, finalHeight } = dimensionsOf(image);
  const resized = await resizeImage({
    path: image.path,
    width: finalWidth,
    height: finalHeight,
    format: mayBeTransparent(image, photoType) || isDrawing(image) ? 'PNG' : 'JPEG',
    quality: QUALITY,
  }).catch((error: unknown) => {
    throw new UnreadablePicture(asError(error).message);
  });
  const fileName = await copyLocalPhotoToPhotoDirectory(resized);
  // A phone would keep the picker's copy, which is as large as the camera makes them, until it is full.
  files.remove(image.path).catch(() => undefined);
  const md5 = await files.md5(getPhotoPath(fileName));
  const base = photo ?? defaultPhoto();
  return {
    remoteId: base.remoteId,
    deleted: false,
    fileName,
    md5,
    updated: new Date(),
    updatedAt: base.updatedAt,
    type: base.type ?? photoType,
    // The server compares digests only for records that it knows. To others the address of the
    // image before would look like that of this one, which then never went up.
    url: (base.updatedAt && base.url) || null,
  };
}

const asDeleted = (photo: RPhoto): RPhoto => ({
  ...photo,
  deleted: true,
  updated: new Date(),
  md5: null,
  fileName: null,
});

function handlePhotoFailure(error: unknown): void {
  const message = error instanceof Error ? error.message : String(error);
  if (message === PickerErrors.CANCELLED) return;
  if (message === PickerErrors.CAMERA_REFUSED) {
    alertPhotoPermissions(staticIntl.formatMessage(appMessages.enableCamera), staticIntl);
  } else if (message === PickerErrors.LIBRARY_REFUSED) {
    alertPhotoPermissions(staticIntl.formatMessage(appMessages.enablePhotoLibrary), staticIntl);
  } else {
    void logError(error, 'photo');
    alertFailure(readableReason(error));
  }
}

/** One file that is no picture mustn't keep out the others; the user is told which it was. */
async function addReadable(images: readonly PickedImage[], photoType: number): Promise<RPhoto[]> {
  const unreadable: string[] = [];
  let reason = '';
  const photos = await Promise.all(
    images.map(image =>
      optimizeAndSavePhoto(null, image, photoType).catch((error: unknown) => {
        void logError(error, 'photo');
        unreadable.push(image.name ?? '');
        reason = failureText(readableReason(error));
        return undefined;
      }),
    ),
  );
  if (unreadable.length > 0) {
    const names = unreadable.filter(Boolean).join(', ');
    showAlert({ title: '', message: names ? `${names}: ${reason}` : reason });
  }
  return photos.filter(photo => photo !== undefined);
}

const ANDROID_9 = 28;

async function pickFromLibrary(multiple: boolean): Promise<PickedImage[]> {
  if (isAndroid() && Number(getVersion()) <= ANDROID_9) await askForLibraryOnOldAndroid();
  const images = await openLibrary({ multiple });
  if (images.length > MOST_AT_ONCE) {
    showAlert({
      title: '',
      message: staticIntl.formatMessage(photoMessages.mostPhotos, { max: MOST_AT_ONCE }),
      buttons: [{ text: staticIntl.formatMessage(appMessages.ok) }],
    });
  }
  return images.slice(0, MOST_AT_ONCE);
}

/** Lets the user take or pick one picture; nothing when they back out or may not. */
export async function pickPicture(): Promise<PickedImage | undefined> {
  const choices = [
    { text: appMessages.takePhoto, act: openCamera },
    { text: appMessages.selectAPhoto, act: async () => (await pickFromLibrary(false))[0] },
    { text: appMessages.cancel, act: async () => undefined },
  ];
  const chosen = await showActionSheet({
    options: choices.map(({ text }) => staticIntl.formatMessage(text)),
    cancelButtonIndex: choices.length - 1,
  });
  try {
    return await choices[chosen ?? choices.length - 1]?.act();
  } catch (error) {
    handlePhotoFailure(error);
    return undefined;
  }
}

export interface PhotoActionSheetOptions {
  /** The photo whose image is to be replaced. */
  photo?: RPhoto | null;
  photoType: number;
  allowDeleting?: boolean;
  multiple?: boolean;
  /** The user has chosen; shrinking and storing ten pictures takes a phone some seconds. Without it, they wait. */
  onPicked?: () => void;
  showActionSheetWithOptions: (
    sheet: { options: string[]; destructiveButtonIndex?: number; cancelButtonIndex: number },
    onChosen: (index: number | undefined) => void,
  ) => void;
}

/**
 * Lets the user take, pick or delete a photo. Gives the record, unsaved, a list of them with
 * `multiple`, or nothing when the user backs out or it fails.
 */
export async function showPhotoActionSheet(
  options: PhotoActionSheetOptions,
): Promise<RPhoto | RPhoto[] | undefined> {
  const { photo, photoType, allowDeleting, multiple = false, onPicked } = options;
  if (photo) photo.type = photoType;

  /** A large picture takes a while. Whoever left the screen meanwhile would leave without it, unless the caller waits itself. */
  const keepHere = <Taken>(work: () => Promise<Taken>): Promise<Taken> => {
    if (!onPicked) return networkingStore.blockWhile(work);
    onPicked();
    return work();
  };

  const choices = [
    {
      text: appMessages.takePhoto,
      async act() {
        const image = await openCamera();
        const taken = await keepHere(() => optimizeAndSavePhoto(photo, image, photoType));
        return multiple ? [taken] : taken;
      },
    },
    {
      text: multiple ? appMessages.selectPhotos : appMessages.selectAPhoto,
      async act() {
        const images = await pickFromLibrary(multiple);
        return keepHere<RPhoto | RPhoto[]>(() =>
          multiple
            ? addReadable(images, photoType)
            : optimizeAndSavePhoto(photo, images[0]!, photoType),
        );
      },
    },
    ...(allowDeleting && photo && !photo.deleted
      ? [{ text: appMessages.delete, act: async () => asDeleted(photo) }]
      : []),
    { text: appMessages.cancel, act: async () => undefined },
  ];

  const chosen = await new Promise<number | undefined>(resolve =>
    options.showActionSheetWithOptions(
      {
        options: choices.map(({ text }) => staticIntl.formatMessage(text)),
        destructiveButtonIndex: choices.length > 3 ? 2 : undefined,
        cancelButtonIndex: choices.length - 1,
      },
      resolve,
    ),
  );
  try {
    return await choices[chosen ?? choices.length - 1]?.act();
  } catch (error) {
    handlePhotoFailure(error);
    return undefined;
  }
}
