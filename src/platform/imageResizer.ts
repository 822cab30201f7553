import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import type { ResizeImage } from './imageResizer.types';
import { turns } from './turns';

// An unpacked 12-megapixel picture takes 50 MB; ten at once would end the app on small phones.
const inTurn = turns(2);

export const resizeImage: ResizeImage = ({ path, width, height, format, quality }) =>
  inTurn(async () => {
    const context = ImageManipulator.manipulate(path);
    context.resize({ width: Math.round(width), height: Math.round(height) });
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
