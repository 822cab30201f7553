/** Paper around the ink, so that no stroke is cut. */
const MARGIN = 8;

export interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type Point = readonly [x: number, y: number];

/** The part of the surface that was signed on: the whole of it would print the signature as a small squiggle. */
export function inkFrame(points: readonly Point[]): Frame {
  if (points.length === 0) throw new Error('There is no drawing');
  const xs = points.map(([x]) => x);
  const ys = points.map(([, y]) => y);
  const x = Math.min(...xs) - MARGIN;
  const y = Math.min(...ys) - MARGIN;
  // Pictures have whole sizes.
  const width = Math.ceil(Math.max(...xs) + MARGIN - x);
  const height = Math.ceil(Math.max(...ys) + MARGIN - y);
  return { x, y, width, height };
}

/** How small the ink is to be shown, so that all of it stays in sight where the surface has become smaller. */
export function inkScale(points: readonly Point[], surface: Pick<Frame, 'width' | 'height'>) {
  const { width, height } = surface;
  const right = Math.max(width, ...points.map(([x]) => x + MARGIN));
  const bottom = Math.max(height, ...points.map(([, y]) => y + MARGIN));
  // There is no size yet while the screen opens.
  return Math.min(width / right, height / bottom) || 1;
}
