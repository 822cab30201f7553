export interface ResizeRequest {
  path: string;
  width: number;
  height: number;
  format: 'JPEG' | 'PNG';
  /** 0 to 100. */
  quality: number;
}

/** Writes a resized copy and gives its address. */
export type ResizeImage = (request: ResizeRequest) => Promise<string>;
