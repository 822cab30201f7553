export type UrlParams = Record<string, string | number | boolean | null | undefined>;

/** `base` ends in "?"; the parameters follow in the record's order, each encoded. */
export const getUriWithParams = (base: string, params: Record<string, string | number>): string =>
  base +
  Object.entries(params)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(value)}`)
    .join('&');

/** "?" and the present values as an HTML form would send them, or an empty text. */
export function createQueryString(params: UrlParams): string {
  const present = Object.entries(params).filter(([, value]) => value !== undefined && value !== null);
  if (present.length === 0) return '';
  return `?${new URLSearchParams(present.map(([key, value]) => [key, String(value)]))}`;
}

/** Shows where an address leads without its long tail. */
export function truncateUrlToDomain(address: string, fallbackDomain = 'fennimar.com'): string {
  const domain = /^https?:\/\/([^/?#]+)/i.exec(address)?.[1] ?? fallbackDomain;
  return `https://${domain}/...`;
}
