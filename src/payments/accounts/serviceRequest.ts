import { withTimeout } from '../../backend/withTimeout';
import { Env } from '../../config/env';

/** Ends when nobody answers in time: changes wait for the one before. */
export async function requestInTime(address: string, request: RequestInit): Promise<Response> {
  const abort = new AbortController();
  try {
    return await inTime(fetch(address, { ...request, signal: abort.signal }));
  } catch (error) {
    abort.abort();
    throw error;
  }
}

/** The reply's body has as much time again. */
export const inTime = <Result>(work: Promise<Result>): Promise<Result> =>
  withTimeout(work, Env.PAYMENTS_API_REQUEST_TIMEOUT);
