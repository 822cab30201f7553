/**
 * Whether the key is meant for the input method, which writes Japanese or Chinese for one: Enter then takes a word.
 * Safari tells of that key only after the word, and by its code alone.
 */
export const isComposing = ({ isComposing: isWithin, keyCode }: KeyboardEvent): boolean =>
  isWithin || keyCode === 229;
