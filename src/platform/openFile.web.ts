/** Only Android offers files to other apps. */
export const openFile = (_path: string, _type: string): Promise<unknown> =>
  Promise.reject(new Error('Open in only supported on android'));
