import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

export interface ResizeRequest {
  path: string;
  width: number;
  height: number;
  format: 'JPEG' | 'PNG';
  /** 0 to 100. */
  quality: number;
}

// An unpacked 12-megapixel picture takes 50 MB; ten at once would end the app on small phones.
const AT_ONCE = 2;

let running = 0;
const waiting: (() => void)[] = [];

async function inTurn<T>(work: () => Promise<T>): Promise<T> {
  if (running >= AT_ONCE) await new Promise<void>(resolve => waiting.push(resolve));
  else running++;
  try {
    return await work();
  } finally {
    // The place goes straight to the next one.
    const next = waiting.shift();
    if (next) next();
    else running--;
  }
}

/** Writes a resized copy and gives its address. */
export const resizeImage = ({ path, width, height, format, quality }: ResizeRequest) =>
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
