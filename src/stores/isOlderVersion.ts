/** Compares dotted version texts number by number; a missing number counts as 0. */
export function isOlderVersion(version: string, minimum: string): boolean {
  const [own, least] = [version, minimum].map(text =>
    text.split('.').map(part => Number.parseInt(part, 10) || 0),
  );
  for (let i = 0; i < Math.max(own?.length ?? 0, least?.length ?? 0); i++) {
    const difference = (own?.[i] ?? 0) - (least?.[i] ?? 0);
    if (difference !== 0) return difference < 0;
  }
  return false;
}
