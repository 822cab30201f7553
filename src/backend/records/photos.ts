import type { RPhoto } from '../../models/database/records';
import type { StoredObject } from './classes';
import { getParseObjectWithServerData } from './fetch';
import { PhotoClassName, PPhotoFields } from './fields';
import { PPhoto } from './registry';
import { readFields, setGiven, withCommonFields, writeCommonFields } from './writing';

const { Url, Md5, Type } = PPhotoFields;

export async function createParsePhotoFromPhoto(
  photo: Partial<RPhoto>,
  existing?: StoredObject | null,
): Promise<StoredObject> {
  const object = existing ?? new PPhoto();
  writeCommonFields(object, photo);
  if (!photo.deleted) {
    for (const field of [Url, Md5, Type] as const) setGiven(object, field, photo[field]);
  }
  return object;
}

export async function createPhotoFromParsePhoto(
  object: StoredObject,
  base: Partial<RPhoto>,
): Promise<RPhoto> {
  // Another md5 means another image: the file here is stale and has to be fetched again.
  const isCurrent = Boolean(base.md5) && base.md5 === object.get(Md5);
  return {
    ...withCommonFields(object, base),
    ...readFields(object, [Url, Type]),
    ...(isCurrent ? {} : { md5: null, fileName: null }),
  } as RPhoto;
}

/** The photo as the server has it, without a local file. */
export async function getPhotoFromParse(remoteId: string): Promise<RPhoto | undefined> {
  const found = await getParseObjectWithServerData(remoteId, PhotoClassName);
  if (!found) return undefined;
  return {
    ...withCommonFields<RPhoto>(found.parseObject, {}),
    ...readFields(found.parseObject, [Url, Type, Md5]),
    fileName: null,
  } as RPhoto;
}
