import { type PointerEvent, useEffect, useImperativeHandle, useRef } from 'react';
import { type Frame, inkFrame, inkScale, type Point } from './inkFrame';
import type { SignatureCanvasProps } from './SignatureCanvas.types';

function drawLine(pen: CanvasRenderingContext2D, points: readonly Point[]) {
  pen.beginPath();
  for (const point of points) pen.lineTo(...point);
  pen.stroke();
}

/** Gives the canvas its size and a pen, and draws what lies in the frame. */
function draw(
  canvas: HTMLCanvasElement,
  strokes: readonly (readonly Point[])[],
  { x, y, width, height }: Frame,
  scale = 1,
) {
  // As sharp as the display, but never so large that the picture becomes heavy.
  const density = Math.min(window.devicePixelRatio || 1, 2);
  canvas.width = Math.ceil(width * density);
  canvas.height = Math.ceil(height * density);
  const pen = canvas.getContext('2d');
  // A browser may have no memory left for it. An empty picture must not pass for a signature.
  if (!pen) throw new Error('There is nothing to draw on');
  pen.scale(density * scale, density * scale);
  pen.translate(-x, -y);
  Object.assign(pen, { lineWidth: 3, lineCap: 'round', lineJoin: 'round' });
  for (const stroke of strokes) drawLine(pen, stroke);
}

/** A surface to sign on with finger, pen or mouse. */
export function SignatureCanvas({ ref, onStrokeBegin }: SignatureCanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const strokes = useRef<Point[][]>([]);
  const scale = useRef(1);

  const redraw = useRef(() => {
    const element = canvas.current;
    if (!element) return;
    const { clientWidth: width, clientHeight: height } = element;
    scale.current = inkScale(strokes.current.flat(), { width, height });
    draw(element, strokes.current, { x: 0, y: 0, width, height }, scale.current);
  });
  useEffect(() => {
    if (!canvas.current) return undefined;
    // People turn the device to sign, and each new size wipes the surface.
    const observer = new ResizeObserver(redraw.current);
    observer.observe(canvas.current);
    return () => observer.disconnect();
  }, []);

  useImperativeHandle(ref, () => ({
    clear() {
      strokes.current = [];
      redraw.current();
    },
    async read() {
      const picture = document.createElement('canvas');
      draw(picture, strokes.current, inkFrame(strokes.current.flat()));
      return picture.toDataURL('image/png');
    },
  }));

  const addPoint = ({ currentTarget, clientX, clientY }: PointerEvent<HTMLCanvasElement>) => {
    const { left, top } = currentTarget.getBoundingClientRect();
    const [x, y] = [(clientX - left) / scale.current, (clientY - top) / scale.current];
    const stroke = strokes.current.at(-1);
    if (!stroke) return;
    // A tap leaves a dot.
    if (stroke.length === 0) stroke.push([x - 0.1, y]);
    stroke.push([x, y]);
    const pen = currentTarget.getContext('2d');
    if (pen) drawLine(pen, stroke.slice(-2));
  };

  return (
    <canvas
      ref={canvas}
      aria-label="Signature canvas"
      style={{ flex: 1, width: '100%', minHeight: 0, touchAction: 'none', backgroundColor: '#fff' }}
      onPointerDown={event => {
        event.currentTarget.setPointerCapture(event.pointerId);
        onStrokeBegin();
        strokes.current.push([]);
        addPoint(event);
      }}
      onPointerMove={event => {
        if (event.currentTarget.hasPointerCapture(event.pointerId)) addPoint(event);
      }}
    />
  );
}
