/** Where a document was created. */
export const Platform = {
  IOS: 'ios',
  ANDROID: 'android',
  WEB: 'web',
} as const;
export type Platform = (typeof Platform)[keyof typeof Platform];
