import { isEmailValid, splitEmailString } from '../validators';

/** Joins the addresses of the stored value. */
export const EMAIL_SEPARATOR = ',';

/** Every address but this one, wherever it stands. */
export const withoutEmail = (emails: readonly string[], email: string): string =>
  emails.filter(other => other !== email).join(EMAIL_SEPARATOR);

/**
 * What a text that came into the input means: `typed` stays there, `isConfirmed` says that a
 * separator ended it. Several addresses at once, as from a paste, are taken apart: the valid new
 * ones in `added` need no further check.
 */
export function readEmailInput(text: string, emails: readonly string[]) {
  const isConfirmed = /[,;\s]/.test(text);
  // As mail programs write them: "Ann Lee <ann@x.co>, bob@x.co".
  const bare = text.replace(/(?:"[^"]*"\s*|[^,;<>"]*)<\s*([^<>\s]+@[^<>\s]+)\s*>/g, ' $1 ');
  const pieces = splitEmailString(bare.replace(/\s/g, ' '));
  if (pieces.length < 2) {
    return { typed: pieces[0] ?? '', isConfirmed, added: [] as string[] };
  }
  const added = [...new Set(pieces)].filter(
    piece => isEmailValid(piece) && !emails.includes(piece),
  );
  const typed = pieces.filter(piece => !isEmailValid(piece)).join('');
  return { typed, isConfirmed: false, added };
}
