import type { RPhoto } from '../../models/database';
import { getPhotoByRemoteId, savePhoto } from '../../models/photos';

/** There is an image to show, on this device or on the server. */
export const isUsablePhoto = (photo: RPhoto | undefined): photo is RPhoto =>
  Boolean(photo && !photo.deleted && (photo.fileName || photo.url));

/** Stores the form's photo, unless its image is stored already: that record may know its address by now. */
export async function keepPhoto(photo: RPhoto): Promise<RPhoto> {
  const stored = getPhotoByRemoteId(photo.remoteId);
  const isSame = stored && !stored.deleted && stored.md5 === photo.md5;
  return isSame ? stored : savePhoto(photo);
}
