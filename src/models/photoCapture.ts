import type { useActionSheet } from '../components/actionSheet';
import type { PhotoTypes } from '../i18n/constants/docTypes';
import type { RPhoto } from './database';

interface PhotoSheet {
  photo?: RPhoto;
  photoType: PhotoTypes;
  allowDeleting?: boolean;
  multiple?: boolean;
  showActionSheetWithOptions: ReturnType<typeof useActionSheet>['showActionSheetWithOptions'];
}

/** Placeholder until the photo sheet is there: nothing is ever picked. */
export const showPhotoActionSheet = async (
  _sheet: PhotoSheet,
): Promise<RPhoto | RPhoto[] | null> => null;
