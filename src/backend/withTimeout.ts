import { ApiErrorMessages } from './errors';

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
