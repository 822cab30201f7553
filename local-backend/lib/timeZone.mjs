/** The name, if it is one of a time zone; anybody can send anything. */
export function knownTimeZone(name) {
  if (typeof name !== 'string' || !name) return undefined;
  try {
    return new Intl.DateTimeFormat('en', { timeZone: name }).resolvedOptions().timeZone;
  } catch {
    return undefined;
  }
}
