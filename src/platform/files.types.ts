export interface Transfer {
  status: number;
}

export interface Upload extends Transfer {
  body: string;
}

export interface DownloadRequest {
  address: string;
  /** The file to write; one that is there already is replaced. */
  path: string;
  headers?: Record<string, string>;
  /** Fails when nothing has arrived for this long. */
  idleTimeout: number;
  /** Told of each piece that arrives. */
  onArrival?: () => void;
}

export interface UploadRequest {
  address: string;
  /** A file's path, or the text itself. */
  content: { path: string } | { text: string };
  contentType: string;
  timeout: number;
  /** Told a few times a second at most. */
  onProgress?: (sent: number, total: number) => void;
}

/** The app's own folders: photos stay, the others may be emptied by the system. */
export const folders = ['photos', 'pdfs', 'csvs'] as const;
export type Folder = (typeof folders)[number];

/**
 * Files by their paths. A path is what `pathIn` gives, or the address of an image that the
 * picker or the resizer made.
 */
export interface DeviceFiles {
  /** Has to be done before the first picture is shown: the browser looks up its addresses here. */
  prepare(): Promise<void>;
  /** Throws for a name that would lead out of the folder. */
  pathIn(folder: Folder, name: string): string;
  copy(from: string, to: string): Promise<void>;
  writeBase64(path: string, content: string): Promise<void>;
  size(path: string): Promise<number>;
  md5(path: string): Promise<string>;
  remove(path: string): Promise<void>;
  /** Empties all the folders. */
  removeAll(): Promise<void>;
  download(request: DownloadRequest): Promise<Transfer>;
  upload(request: UploadRequest): Promise<Upload>;
}
