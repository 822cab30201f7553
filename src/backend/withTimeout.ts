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

const timeIsUp = (milliseconds: number) =>
  new Error(`${ApiErrorMessages.REQUEST_TIMED_OUT} ${milliseconds} ms`);

/** Settles as the work does, or fails once the time is up. */
export async function withTimeout<T>(work: Promise<T>, milliseconds?: number): Promise<T> {
  if (!milliseconds) return work;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeUp = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(timeIsUp(milliseconds)), milliseconds);
  });
  try {
    return await Promise.race([work, timeUp]);
  } finally {
    clearTimeout(timer);
  }
}

const waiting = new Set<() => void>();

/** Tells that something got through to the backend, or came from there. */
export const noteArrival = (): void => waiting.forEach(startAnew => startAnew());

/** Settles as the work does, however long a slow line takes, or fails once nothing has arrived for so long. */
export async function whileThingsArrive<T>(work: Promise<T>, milliseconds: number): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let startAnew = () => undefined as void;
  const silence = new Promise<never>((_, reject) => {
    startAnew = () => {
      clearTimeout(timer);
      timer = setTimeout(() => reject(timeIsUp(milliseconds)), milliseconds);
    };
  });
  startAnew();
  waiting.add(startAnew);
  try {
    return await Promise.race([work, silence]);
  } finally {
    waiting.delete(startAnew);
    clearTimeout(timer);
  }
}
