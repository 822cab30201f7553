const isNil = (value: unknown) => value === null || value === undefined;

/** Names in one order and empty fields left out, however the record came about. */
function tidy(_name: string, value: unknown): unknown {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
  const record = value as Record<string, unknown>;
  const sorted: Record<string, unknown> = {};
  for (const name of Object.keys(record).sort()) {
    if (!isNil(record[name])) sorted[name] = record[name];
  }
  return sorted;
}

/** The same text for two records that say the same. */
export const stableText = (value: unknown): string => JSON.stringify(value, tidy) ?? '';

export const saysTheSame = (one: unknown, other: unknown): boolean =>
  one === other || stableText(one) === stableText(other);
