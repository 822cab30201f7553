import type { ResizeImage } from './imageResizer.types';
import { turns } from './turns';

const inTurn = turns(2);

interface Size {
  width: number;
  height: number;
}

/** Browsers draw these only as the picture of an element, where scripts inside don't run. */
async function openDrawing(path: string, { width, height }: Size): Promise<HTMLImageElement> {
  const image = Object.assign(new Image(width, height), { src: path });
  await image.decode();
  return image;
}

/** The browser unpacks, shrinks and packs beside the page, which stays alive meanwhile. */
export const resizeImage: ResizeImage = ({ path, width, height, format, quality }) =>
  inTurn(async () => {
    const content = await (await fetch(path)).blob();
    const size = { width: Math.round(width), height: Math.round(height) };
    const image =
      content.type === 'image/svg+xml'
        ? await openDrawing(path, size)
        : await createImageBitmap(content, {
            resizeWidth: size.width,
            resizeHeight: size.height,
            resizeQuality: 'high',
          });
    const canvas = Object.assign(document.createElement('canvas'), size);
    try {
      const context = canvas.getContext('2d')!;
      if (format !== 'PNG') {
        // What is transparent would turn black.
        context.fillStyle = 'white';
        context.fillRect(0, 0, size.width, size.height);
      }
      context.drawImage(image, 0, 0, size.width, size.height);
      const resized = await new Promise<Blob | null>(resolve => {
        canvas.toBlob(resolve, format === 'PNG' ? 'image/png' : 'image/jpeg', quality / 100);
      });
      if (!resized) throw new Error('The browser could not pack the picture');
      const address = URL.createObjectURL(resized);
      // Whoever wants to keep it copies it at once.
      setTimeout(() => URL.revokeObjectURL(address), 60_000);
      return address;
    } finally {
      if (image instanceof ImageBitmap) image.close();
      // Else its 12 MB stay until the browser tidies up, which may be a hundred pictures later.
      canvas.width = 0;
    }
  });
