import { uuid } from '../platform/uuid';
import { requestSync } from '../seams/sync';
import { type Draft, RPhoto, realm, removeObjectPrototype } from './database';

/** Where the two copies of an image are: the file on this device and the one that the backend serves. */
export type PhotoState = 'deleted' | 'local only' | 'remote only' | 'synced' | 'invalid';

export function photoState(photo: Partial<RPhoto>): PhotoState {
  if (photo.deleted) return 'deleted';
  const hasFile = Boolean(photo.fileName && photo.md5);
  if (hasFile) return photo.url ? 'synced' : 'local only';
  return photo.url ? 'remote only' : 'invalid';
}

export const isDeletedPhoto = (photo: Partial<RPhoto>) => photoState(photo) === 'deleted';
export const isFullySyncedPhoto = (photo: Partial<RPhoto>) => photoState(photo) === 'synced';

export const defaultPhoto = (): RPhoto => ({
  remoteId: uuid(),
  url: null,
  fileName: null,
  md5: null,
  type: null,
  deleted: false,
  updated: new Date(),
  updatedAt: null,
});

/** Writes the record as it is given and asks for no sync. */
export const storePhoto = (photo: Draft<RPhoto>): RPhoto =>
  realm().write(writer => writer.upsert(RPhoto, photo));

/** The caller stamps `updated`. */
export async function savePhoto(photo: Draft<RPhoto>): Promise<RPhoto> {
  const stored = storePhoto(photo);
  requestSync();
  return stored;
}

/** An editable copy, of deleted photos too. */
export function getPhotoByRemoteId(remoteId: string | null | undefined): RPhoto | undefined {
  const photo = remoteId ? realm().get(RPhoto, remoteId) : null;
  return photo ? removeObjectPrototype(photo) : undefined;
}

export function markDeleted(remoteId: string): void {
  if (!getPhotoByRemoteId(remoteId)) return;
  storePhoto({ remoteId, deleted: true, updated: new Date() });
  requestSync();
}

/** Takes a deletion back. The server keeps the images of deleted photos. */
export function markNeeded(remoteId: string | null | undefined): void {
  const photo = getPhotoByRemoteId(remoteId);
  if (!photo?.deleted) return;
  storePhoto({ remoteId: photo.remoteId, deleted: false, updated: new Date() });
  requestSync();
}

/** A second record of the same image. The next sync brings it to the server without an upload. */
export async function duplicatePhoto(remoteId: string): Promise<RPhoto | undefined> {
  const photo = getPhotoByRemoteId(remoteId);
  return photo && storePhoto({ ...photo, remoteId: uuid(), updated: new Date() });
}
