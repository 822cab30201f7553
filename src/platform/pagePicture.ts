import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { files } from './files';
import type { PagePicture } from './pagePicture.types';
import { turns } from './turns';

/** As large as clients get to see it. */
const LONGEST_SIDE = 400;
const MOST_KEPT = 100;

const inTurn = turns(2);
const made = new Map<string, Promise<string>>();

async function pack(path: string, format: SaveFormat): Promise<string> {
  const context = ImageManipulator.manipulate(path, {
    maxWidth: LONGEST_SIDE,
    maxHeight: LONGEST_SIDE,
  });
  const small = await context.renderAsync();
  try {
    const { uri, base64 } = await small.saveAsync({ base64: true, compress: 0.75, format });
    await files.remove(uri);
    return `data:image/${format};base64,${base64}`;
  } finally {
    small.release();
    context.release();
  }
}

/**
 * The picture itself, made small. A page that could read files would let whoever got markup into it read them too,
 * and Android shows no page of more than 20 MB.
 */
export const pagePicture: PagePicture = (path, kind) => {
  // Both keep what is transparent; small text in logos and signatures is sharper as PNG.
  const format = kind === 'photo' ? SaveFormat.WEBP : SaveFormat.PNG;
  const known = made.get(path);
  if (known) return known;
  const picture = inTurn(() => pack(path, format));
  made.set(path, picture);
  picture.catch(() => made.delete(path));
  if (made.size > MOST_KEPT) made.delete(made.keys().next().value!);
  return picture;
};
