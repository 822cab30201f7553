import * as ImagePicker from 'expo-image-picker';

export interface PickedImage {
  path: string;
  /** The file's own name, where it has one. */
  name?: string | null;
  /** "image/png". Browsers give addresses that don't tell it. */
  type?: string | null;
  width: number;
  height: number;
}

/** How a pick that gives no image fails; callers tell these apart by the whole text. */
export const PickerErrors = {
  CAMERA_REFUSED: 'User did not grant camera permission.',
  LIBRARY_REFUSED: 'User did not grant library permission.',
  CANCELLED: 'User cancelled image selection',
} as const;

/** Phones let nobody pick more; browsers can't be told. */
export const MOST_AT_ONCE = 10;

function imagesOf(result: ImagePicker.ImagePickerResult): PickedImage[] {
  if (result.canceled || !result.assets?.length) throw new Error(PickerErrors.CANCELLED);
  return result.assets.map(({ uri, fileName, mimeType, width, height }) => ({
    path: uri,
    name: fileName,
    type: mimeType,
    width,
    height,
  }));
}

export async function openCamera(): Promise<PickedImage> {
  const { granted } = await ImagePicker.requestCameraPermissionsAsync();
  if (!granted) throw new Error(PickerErrors.CAMERA_REFUSED);
  try {
    return imagesOf(await ImagePicker.launchCameraAsync({ mediaTypes: ['images'] }))[0]!;
  } catch (error) {
    // Up to Android 9 the camera also needs the right to store files, for which the picker asks by itself.
    const isRefused = (error as { code?: unknown }).code === 'ERR_USER_REJECTED_PERMISSIONS';
    throw isRefused ? new Error(PickerErrors.LIBRARY_REFUSED) : error;
  }
}

/** One image, or several in the order in which they were picked. */
export async function openLibrary({ multiple = false } = {}): Promise<PickedImage[]> {
  const result = await ImagePicker.launchImageLibraryAsync({
    mediaTypes: ['images'],
    allowsMultipleSelection: multiple,
    selectionLimit: multiple ? MOST_AT_ONCE : 1,
    orderedSelection: multiple,
  });
  return imagesOf(result);
}

/** What the user took or picked while Android had ended the app behind the camera. */
export async function getLostPicture(): Promise<PickedImage | undefined> {
  const result = await ImagePicker.getPendingResultAsync();
  return result && 'assets' in result && result.assets ? imagesOf(result)[0] : undefined;
}

/** Old Android versions let nobody into the library who may not use the camera. */
export async function askForLibraryOnOldAndroid(): Promise<void> {
  if ((await ImagePicker.getCameraPermissionsAsync()).granted) return;
  const { granted } = await ImagePicker.requestCameraPermissionsAsync();
  if (!granted) throw new Error(PickerErrors.LIBRARY_REFUSED);
}
