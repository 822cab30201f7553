/** The two times that a record carries: of its last edit, and of its last save by the server's clock. */
export interface Stamps {
  updated: Date;
  updatedAt?: Date | null;
}

/** No edit can have been made after the server saved it, whatever a wrong clock says. */
export const editTime = ({ updated, updatedAt }: Stamps) =>
  updatedAt ? Math.min(updated.getTime(), updatedAt.getTime()) : updated.getTime();

/**
 * The time that names a version made from a known one. Two devices may bring their edits together with the same copy:
 * chance keeps one from taking the other's version for its own.
 */
export const nextVersion = (known: Date) =>
  new Date(known.getTime() + 1 + Math.floor(Math.random() * 1000));
