import type { Ref } from 'react';

export interface SignatureCanvasHandle {
  clear(): void;
  /** The drawing as the data URL of a PNG image. */
  read(): Promise<string>;
}

export interface SignatureCanvasProps {
  ref: Ref<SignatureCanvasHandle>;
  onStrokeBegin: () => void;
}
