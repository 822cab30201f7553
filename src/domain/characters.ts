export const NON_BREAK_SPACE = '\u00a0';
export const LEFT_TO_RIGHT_OVERRIDE_CHAR = '\u202d';
export const RIGHT_TO_LEFT_OVERRIDE_CHAR = '\u202e';
