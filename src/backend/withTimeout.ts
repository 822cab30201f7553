import { ApiErrorMessages } from './errors';

/**
 * Calls that cover the screen while they run end after this long, so that a dead connection ends them. Repeating
 * them does no harm.
 */
export const COVERED_CALL = 30_000;

/** However slow the phone or the network is, no step of the start-up keeps anybody waiting longer than this. */
export const STARTUP_STEP = 8000;

/** The question whether a call arrived whose answer didn't come. */
export const ARRIVAL_CALL = 10_000;

/** The backend's answer to a sign-out. The device is signed out without it too, so nobody waits long. */
export const SIGN_OUT_CALL = 5000;

/** Settles as the work does, or fails once the time is up. */
export async function withTimeout<T>(work: Promise<T>, milliseconds?: number): Promise<T> {
  if (!milliseconds) return work;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeUp = new Promise<never>((_, reject) => {
    timer = setTimeout(
      () => reject(new Error(`${ApiErrorMessages.REQUEST_TIMED_OUT} ${milliseconds} ms`)),
      milliseconds,
    );
  });
  try {
    return await Promise.race([work, timeUp]);
  } finally {
    clearTimeout(timer);
  }
}
