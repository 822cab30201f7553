/** Paper around the ink, so that no stroke is cut. */
const MARGIN = 8;

export interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** The part of the surface that was signed on: the whole of it would print the signature as a small squiggle. */
export function inkFrame(points: readonly (readonly [number, number])[]): Frame {
  const xs = points.map(([x]) => x);
  const ys = points.map(([, y]) => y);
  const x = Math.min(...xs) - MARGIN;
  const y = Math.min(...ys) - MARGIN;
  return { x, y, width: Math.max(...xs) + MARGIN - x, height: Math.max(...ys) + MARGIN - y };
}
