import { logError } from '../../diagnostics/logError';
import { RPhoto, realm, removeObjectPrototype } from '../../models/database';
import { getPhotoByRemoteId, photoState, savePhoto, storePhoto } from '../../models/photos';
import { downloadPhoto, uploadPhoto } from '../photoFiles';
import type { StoredObject } from '../records/classes';
import { PhotoClassName } from '../records/fields';
import { PhotoTypes } from '../../domain/docTypes';
import { removeNilProperties } from '../../domain/nilProperties';
import {
  createParsePhotoFromPhoto,
  createPhotoFromParsePhoto,
  getPhotoFromParse,
} from '../records/photos';

// The two copies of the image. None of this is an edit: `updated` stays, and no sync is asked for.

export async function uploadPhotoAndSaveToRealm(
  photo: RPhoto,
  showProgress = true,
): Promise<RPhoto> {
  const { url, md5 } = await uploadPhoto({
    fileName: photo.fileName ?? '',
    remoteId: photo.remoteId,
    photoType: photo.type || undefined,
    showProgress,
  });
  return keepRepair(photo, { url, md5 });
}

/**
 * Stores only what the transfer found out, and only if the image wasn't replaced meanwhile. A
 * record that is gone belonged to an account that has left this device.
 */
function keepRepair(photo: RPhoto, found: Partial<RPhoto>): RPhoto {
  const now = realm().get(RPhoto, photo.remoteId);
  const isSameImage = now && (now.fileName ?? null) === (photo.fileName ?? null);
  return isSameImage ? storePhoto({ remoteId: photo.remoteId, ...found }) : { ...photo, ...found };
}

/** Another image under the same address: only the server's digest tells. */
export async function hasPhotoImageChangedLocally(photo: RPhoto): Promise<boolean> {
  const onServer = await getPhotoFromParse(photo.remoteId);
  return onServer ? onServer.md5 !== photo.md5 : false;
}

/** Uploads or downloads the image until both copies exist. */
export async function ensureRealmPhotoIsInCorrectState(
  photo: RPhoto,
  showProgress = true,
): Promise<RPhoto> {
  switch (photoState(photo)) {
    case 'deleted':
      return photo;
    case 'local only':
      return uploadPhotoAndSaveToRealm(photo, showProgress);
    case 'remote only':
      return keepRepair(photo, await downloadPhoto(photo.url!));
    case 'synced':
      return (await hasPhotoImageChangedLocally(photo))
        ? uploadPhotoAndSaveToRealm(photo, showProgress)
        : photo;
    case 'invalid': {
      const { remoteId, type } = photo;
      const text = JSON.stringify({ remoteId, type });
      void logError(new Error(`Photo sync hit invalid photo state of ${text}`), 'photo');
      return photo;
    }
  }
}

type Downloaded = { fileName: string; md5: string };
type ShownPhoto = Partial<RPhoto>;

const downloads = new WeakMap<ShownPhoto, Promise<Downloaded>>();

async function download(photo: ShownPhoto): Promise<Downloaded> {
  const file = await downloadPhoto(photo.url ?? '');
  const { remoteId, type } = photo;
  const onServer = remoteId ? await getPhotoFromParse(remoteId) : undefined;
  const result = { fileName: file.fileName, md5: onServer?.md5 || file.md5 };
  Object.assign(photo, result);
  if (getPhotoByRemoteId(remoteId)) await savePhoto({ remoteId, type, ...result });
  return result;
}

/** Fetches the image of a photo that a screen shows. All who hold the same object share one download. */
export function downloadRealmPhoto(photo: ShownPhoto): Promise<Downloaded> {
  const known = downloads.get(photo);
  if (known) return known;
  const started = download(photo);
  downloads.set(photo, started);
  // One offline moment mustn't hide the picture for good.
  started.catch(() => downloads.delete(photo));
  return started;
}

/** Logos and signatures that a sync brought, without their images yet. */
const wanted = new Map<string, Date>();
/** Older signatures are fetched when somebody looks at them. */
const MOST_AT_ONCE = 200;

/** The images of logos and signatures are small, and documents look wrong without them: they are here before they are needed. */
export async function fetchWantedImages(): Promise<void> {
  const newestFirst = [...wanted].sort(([, one], [, other]) => other.getTime() - one.getTime());
  wanted.clear();
  for (const [remoteId] of newestFirst.slice(0, MOST_AT_ONCE)) {
    const photo = getPhotoByRemoteId(remoteId);
    if (photo && photoState(photo) === 'remote only') {
      await ensureRealmPhotoIsInCorrectState(photo, false);
    }
  }
}

/** How photo records travel; their images go ahead of them. */
export const photoModel = {
  type: RPhoto,
  ParseClassName: PhotoClassName,
  async updateParseFromRealm(photo: RPhoto, object?: StoredObject | null): Promise<StoredObject> {
    const repaired = await ensureRealmPhotoIsInCorrectState(
      removeNilProperties(photo) as RPhoto,
      false,
    );
    return createParsePhotoFromPhoto(removeNilProperties(repaired), object);
  },
  async updateRealmFromParse(
    photo: RPhoto | null | undefined,
    object: StoredObject | null | undefined,
  ): Promise<RPhoto | undefined> {
    if (!object) return undefined;
    const pulled = await createPhotoFromParsePhoto(
      object,
      photo ? removeObjectPrototype(photo) : {},
    );
    const isDrawing = pulled.type === PhotoTypes.LOGO || pulled.type === PhotoTypes.SIGNATURE;
    if (isDrawing && photoState(pulled) === 'remote only') {
      wanted.set(pulled.remoteId, pulled.updated);
    }
    return pulled;
  },
};
