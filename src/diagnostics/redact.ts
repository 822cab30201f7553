const secretInAddress = /\b((?:session)?token)=[^&#\s"'\\<>]*/gi;

/** Page and download addresses carry tokens; whatever is logged or shown goes through here first. */
export const withoutTokens = (text: string): string => text.replace(secretInAddress, '$1=…');

/** The same for a record of details, however deep; everything else keeps its form. */
export function detailsWithoutTokens<T>(details: T): T {
  if (typeof details === 'string') return withoutTokens(details) as T;
  if (Array.isArray(details)) return details.map(detailsWithoutTokens) as T;
  if (
    details !== null &&
    typeof details === 'object' &&
    Object.getPrototypeOf(details) === Object.prototype
  ) {
    return Object.fromEntries(
      Object.entries(details).map(([name, value]) => [name, detailsWithoutTokens(value)]),
    ) as T;
  }
  return details;
}
