/** A text of the app: the catalogs hold its translations under `id`. */
export interface MessageDefinition {
  readonly id: string;
  /** English, in ICU message syntax; shown where a catalog lacks the id. */
  readonly defaultMessage: string;
}

/** Checks a group's entries while keeping its keys known to the compiler. */
export function defineMessages<Key extends string>(
  messages: Readonly<Record<Key, MessageDefinition>>,
): Readonly<Record<Key, MessageDefinition>> {
  return messages;
}
