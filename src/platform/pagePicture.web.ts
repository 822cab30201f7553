import type { PagePicture } from './pagePicture.types';

export const pagePicture: PagePicture = async path => {
  // Only stored pictures have an address of this kind.
  if (!path.startsWith('blob:')) throw new Error('No such picture');
  return path;
};
