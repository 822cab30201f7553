// Where the label may not overlap itself, a long text without a point is refused at once.
const label = String.raw`[a-z\d](?:[a-z\d-]*[a-z\d])?`;
const host = String.raw`(?:(?:${label}\.)+[a-z]{2,}|\d{1,3}(?:\.\d{1,3}){3})`;
const link = new RegExp(
  String.raw`^https?://${host}(?::\d+)?(?:/[-a-z\d%_.~+]*)*(?:\?[;&a-z\d%_.~+=-]*)?(?:#[-\w]*)?$`,
  'i',
);

/** No link at all is fine too. Expects the encoded text. */
export const isValidLink = (encoded: string): boolean => encoded === '' || link.test(encoded);

/** Half of a character that takes two can't be encoded. */
export const encodeLink = (text: string): string =>
  encodeURI(text.replace(/\p{Surrogate}/gu, '\uFFFD'));

/** Other devices may have stored what can't be decoded; that shows as it is. */
export function decodeLink(stored: string): string {
  try {
    return decodeURI(stored);
  } catch {
    return stored;
  }
}
