import { type PointerEvent, useEffect, useImperativeHandle, useRef } from 'react';
import { inkFrame } from './inkFrame';
import type { SignatureCanvasProps } from './SignatureCanvas.types';

/** A surface to sign on with finger, pen or mouse. */
export function SignatureCanvas({ ref, onStrokeBegin }: SignatureCanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const points = useRef<(readonly [number, number])[]>([]);

  useEffect(() => {
    const element = canvas.current;
    if (!element) return;
    // As sharp as the display, but never so large that the picture becomes heavy.
    const density = Math.min(window.devicePixelRatio || 1, 2);
    element.width = element.clientWidth * density;
    element.height = element.clientHeight * density;
    element.getContext('2d')?.scale(density, density);
  }, []);

  useImperativeHandle(ref, () => ({
    clear() {
      points.current = [];
      const element = canvas.current;
      element?.getContext('2d')?.clearRect(0, 0, element.width, element.height);
    },
    async read() {
      const element = canvas.current;
      if (!element || points.current.length === 0) throw new Error('There is no drawing');
      const { x, y, width, height } = inkFrame(points.current);
      const density = element.width / element.clientWidth;
      const picture = document.createElement('canvas');
      picture.width = Math.ceil(width * density);
      picture.height = Math.ceil(height * density);
      picture.getContext('2d')?.drawImage(element, -x * density, -y * density);
      return picture.toDataURL('image/png');
    },
  }));

  const lineTo = (event: PointerEvent<HTMLCanvasElement>) => {
    const pen = event.currentTarget.getContext('2d');
    const { left, top } = event.currentTarget.getBoundingClientRect();
    const point = [event.clientX - left, event.clientY - top] as const;
    points.current.push(point);
    pen?.lineTo(...point);
    pen?.stroke();
  };

  return (
    <canvas
      ref={canvas}
      aria-label="Signature canvas"
      style={{ flex: 1, width: '100%', minHeight: 0, touchAction: 'none', backgroundColor: '#fff' }}
      onPointerDown={event => {
        event.currentTarget.setPointerCapture(event.pointerId);
        const pen = event.currentTarget.getContext('2d');
        if (!pen) return;
        onStrokeBegin();
        Object.assign(pen, { lineWidth: 3, lineCap: 'round', lineJoin: 'round' });
        pen.beginPath();
        lineTo(event);
        // A tap leaves a dot.
        lineTo({ ...event, clientX: event.clientX + 0.1, currentTarget: event.currentTarget });
      }}
      onPointerMove={event => {
        if (event.currentTarget.hasPointerCapture(event.pointerId)) lineTo(event);
      }}
    />
  );
}
