import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import type { ResizeImage } from './imageResizer.types';
import { turns } from './turns';

const inTurn = turns(2);

export const resizeImage: ResizeImage = ({ path, width, height, format, quality }) =>
  inTurn(async () => {
    const size = { width: Math.round(width), height: Math.round(height) };
    // Unpacked whole, a picture of 200 megapixels takes 800 MB, which ends the app.
    const bounds = { maxWidth: size.width, maxHeight: size.height };
    const context = ImageManipulator.manipulate(path, bounds);
    context.resize(size);
    const image = await context.renderAsync();
    try {
      const saved = await image.saveAsync({
        compress: quality / 100,
        format: format === 'PNG' ? SaveFormat.PNG : SaveFormat.JPEG,
      });
      return saved.uri;
    } finally {
      image.release();
      context.release();
    }
  });
