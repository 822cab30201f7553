/**
 * The address by which a page that is shown on this device finds a picture of the photo folder. Rejects when the file
 * can't be read.
 */
export type PagePicture = (path: string, kind: 'photo' | 'drawing') => Promise<string>;
