/** On phones the field would open the keyboard over the errors of the others. */
export const focusInvalidField = (): void => undefined;
