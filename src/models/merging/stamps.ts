/** The two times that a record carries: of its last edit, and of its last save by the server's clock. */
export interface Stamps {
  updated: Date;
  updatedAt?: Date | null;
}

/** A device knows the server's time about this well, in milliseconds. */
const ACCURACY = 1000;

/** No edit can have been made after the server saved it, whatever a wrong clock says. */
export const latestEdit = (savedAt: Date | null | undefined) =>
  savedAt ? savedAt.getTime() + ACCURACY : Number.POSITIVE_INFINITY;

/** When the version was last edited, as far as that can be true. */
export const editTime = ({ updated, updatedAt }: Stamps) =>
  Math.min(updated.getTime(), latestEdit(updatedAt));
