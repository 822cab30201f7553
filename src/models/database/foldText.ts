/** The accents of Latin, Greek and Cyrillic letters, once they stand apart. Other scripts' marks tell words apart. */
const accents = /[\u0300-\u036f]/g;

/**
 * Text in the form in which searches compare it: any letter case, with or without accents, since who looks for José
 * types "jose". Search fields drop backslashes, so names must be found without theirs.
 */
export function foldText(text: string): string {
  const bare = text.replaceAll('\\', '').normalize('NFD').replace(accents, '').normalize('NFC');
  // Upper case first: "ß" and "SS" then meet in "ss", and the i's of Turkish in one "i".
  return bare.toUpperCase().toLowerCase();
}

/** Text without any marks and capitals, for searches among texts that the app itself brings along or the phone knows. */
export function bareText(text: string): string {
  return text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
}
