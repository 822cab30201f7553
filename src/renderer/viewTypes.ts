/** The kind of page that a document is drawn for. */
export const ViewType = {
  PUBLIC: 'public',
  EMBEDDED: 'embedded',
  MOBILE: 'mobile',
  PRINT: 'print',
} as const;
export type ViewType = (typeof ViewType)[keyof typeof ViewType];
