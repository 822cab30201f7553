/**
 * Text in the form in which searches compare it: any letter case, any way of composing accents. Search fields
 * drop backslashes, so names must be found without theirs.
 */
export function foldText(text: string): string {
  // Upper case first: "ß" and "SS" then meet in "ss", and the i's of Turkish in one "i".
  const upper = text.replaceAll('\\', '').normalize('NFC').toUpperCase();
  return upper.replaceAll('İ', 'I').toLowerCase();
}

/** Key by which lists put names in order: "Émile" belongs beside "Emil", not after "Zoe". */
export function sortKey(text: string): string {
  return text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
}
