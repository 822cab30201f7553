import { onBackKey } from './backKey';

/** Keeps the phone's back key from the screen until the answer is called. */
export const holdKeys = (): (() => void) => onBackKey(() => true);
