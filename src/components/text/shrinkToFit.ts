/** Phones do it themselves, by `adjustsFontSizeToFit`. */
export const shrinkToFit = undefined;
