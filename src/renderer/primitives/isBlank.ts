/** Not a text, or nothing but white space. */
export const isBlank = (value: unknown): value is null | undefined | '' =>
  typeof value !== 'string' || !value.trim();
