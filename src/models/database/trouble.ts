/**
 * `damaged`: the file, or some of its records, could not be read; they have to come from the server again.
 * `unsaved`: a change is kept in memory only, because the browser refuses to store it.
 * `unstored`: the browser stores nothing at all; the records last until the page is closed.
 */
export type DatabaseTrouble = 'damaged' | 'unsaved' | 'unstored';

let listener: ((trouble: DatabaseTrouble) => void) | null = null;
const untold = new Set<DatabaseTrouble>();

export function reportTrouble(trouble: DatabaseTrouble) {
  if (listener) listener(trouble);
  else untold.add(trouble);
}

/** The start-up says here how the user hears of trouble. What happened earlier is told at once. */
export function onDatabaseTrouble(tell: (trouble: DatabaseTrouble) => void) {
  listener = tell;
  for (const trouble of untold) tell(trouble);
  untold.clear();
}
