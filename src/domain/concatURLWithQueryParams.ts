/** The address with these parameters set; one that it already carries is replaced. Throws on an invalid address. */
export function concatURLWithQueryParams(
  address: string,
  params: Record<string, string | number | boolean | null | undefined>,
): string {
  const url = new URL(address);
  for (const [name, value] of Object.entries(params)) {
    if (value !== undefined && value !== null) url.searchParams.set(name, String(value));
  }
  return url.toString();
}
