export type UrlParams = Record<string, string | number | boolean | null | undefined>;

// Only what would end the value or change it; "/" and ":" stay, as the services expect them.
// oxlint-disable-next-line no-control-regex
const ambiguous = /[%&#+? "'\u0000-\u001f\u007f]/g;
const inQuery = (value: string | number): string =>
  String(value).replace(
    ambiguous,
    char => `%${char.charCodeAt(0).toString(16).padStart(2, '0').toUpperCase()}`,
  );

/** `base` ends in "?"; the parameters follow in the record's order. */
export const getUriWithParams = (base: string, params: Record<string, string | number>): string =>
  base +
  Object.entries(params)
    .map(([key, value]) => `${inQuery(key)}=${inQuery(value)}`)
    .join('&');

/** "?" and the present values as an HTML form would send them, or an empty text. */
export function createQueryString(params: UrlParams): string {
  const present = Object.entries(params).filter(
    ([, value]) => value !== undefined && value !== null,
  );
  if (present.length === 0) return '';
  return `?${new URLSearchParams(present.map(([key, value]) => [key, String(value)]))}`;
}

/** Shows where an address leads without its long tail. */
export function truncateUrlToDomain(address: string, fallbackDomain = 'fennimar.com'): string {
  const domain = /^https?:\/\/([^/?#]+)/i.exec(address)?.[1] ?? fallbackDomain;
  return `https://${domain}/...`;
}
