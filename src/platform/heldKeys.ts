import { onBackKey } from './backKey';

/** Keeps the phone's back key from the screen until the answer is called; it only does what is given here. */
export const holdKeys = (onBack?: () => void): (() => void) =>
  onBackKey(() => {
    onBack?.();
    return true;
  });
