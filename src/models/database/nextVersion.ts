/**
 * The time that names a version made from a known one. Two devices may bring their edits together with the same copy:
 * chance keeps one from taking the other's version for its own.
 */
export const nextVersion = (known: Date) =>
  new Date(known.getTime() + 1 + Math.floor(Math.random() * 1000));
