import { Env } from '../config/env';
import { withoutTokens } from '../diagnostics/redact';
import {
  ApiErrorMessages,
  AppError,
  asError,
  isNetworkError,
  isRequestTimedOutError,
  isSessionExpiredError,
  ParseErrorCodes,
} from './errors';
import { getHeaders } from './headers';
import { expireSession } from './session';
import { noteArrival, withTimeout } from './withTimeout';

export { getHeaders };

interface Service {
  /** How its failures name it. */
  texts: { unreachable: string; failure: string; status: string };
  address: string;
  /** What replies of these statuses say. */
  refusals: Partial<Record<number, string>>;
}

async function send(address: string, request: RequestInit): Promise<Response> {
  try {
    return await fetch(address, request);
  } catch (failure) {
    // A browser ends the requests of a page that is left, and gives it no further turn. What has arrived of them is
    // for the next page to find out, so this one must not call them failed.
    await new Promise(resolve => setTimeout(resolve, 0));
    // Browsers each have their own words for "no network"; the phone's transport has these.
    if (failure instanceof TypeError) throw new Error(ApiErrorMessages.NETWORK_REQUEST_FAILED);
    throw failure;
  }
}

/**
 * One call to a REST service of the app: the reply's JSON, or the response itself where there is none.
 * A failure that shows a dead session ends that session before it is passed on.
 */
async function callService<Reply>(
  { texts, address: base, refusals }: Service,
  method: string,
  path: string,
  body?: unknown,
  sessionToken?: string,
  timeout?: number,
): Promise<Reply> {
  const unreachable = () =>
    new AppError(texts.unreachable).withCode(ParseErrorCodes.CONNECTION_FAILED);
  const address = `${base}/api/v3/app/${path}`;
  const shownAddress = withoutTokens(address);
  const headers = await getHeaders();
  if (sessionToken) headers['x-fm-session'] = sessionToken;
  const sentToken = headers['x-fm-session'];
  const abort = new AbortController();

  let response: Response;
  try {
    response = await withTimeout(
      send(address, {
        method,
        headers,
        body: body === undefined ? undefined : JSON.stringify(body),
        signal: abort.signal,
      }),
      timeout,
    );
  } catch (thrown) {
    if (isRequestTimedOutError(thrown)) {
      abort.abort();
      throw thrown;
    }
    if (isSessionExpiredError(thrown)) await expireSession(sentToken);
    if (isNetworkError(thrown)) {
      throw unreachable();
    }
    throw new Error(
      `${texts.failure} ${method} ${shownAddress}: ${withoutTokens(asError(thrown).message)}`,
    );
  }

  noteArrival();
  const refusal = refusals[response.status];
  if (refusal) throw new Error(refusal);
  if (response.ok) {
    // The connection may break off in the middle of the reply.
    const text = await response.text().catch(() => Promise.reject(unreachable()));
    // A hotel's network answers whoever hasn't logged in there with a page of its own, as if all had gone well.
    if (/^\s*</.test(text)) throw unreachable();
    try {
      return JSON.parse(text) as Reply;
    } catch {
      return response as Reply;
    }
  }

  console.warn(`Status ${response.status} ${method} ${shownAddress}`);
  const text = withoutTokens(await response.text());
  const error = new Error(
    `${texts.status} ${response.status} ${method} ${shownAddress}: ${JSON.stringify(text)}`,
  );
  if (isSessionExpiredError(error)) await expireSession(sentToken);
  throw error;
}

type Arguments = [
  method: string,
  path: string,
  body?: unknown,
  sessionToken?: string,
  timeout?: number,
];

/** Calls the app's REST API. */
export const invoke = <Reply = unknown>(...call: Arguments): Promise<Reply> =>
  callService<Reply>(
    {
      address: Env.API_URL,
      texts: {
        unreachable: 'Unable to connect to fm-api',
        failure: 'Unexpected error calling api',
        status: 'Unexpected API response status',
      },
      refusals: { 429: 'Too many requests' },
    },
    ...call,
  );

/** Calls the service that keeps stored versions of documents. */
export const invokeVersionHistory = <Reply = unknown>(...call: Arguments): Promise<Reply> =>
  callService<Reply>(
    {
      address: Env.VERSION_HISTORY_URL,
      texts: {
        unreachable: 'Unable to connect to version history api',
        failure: 'Unexpected error calling version history api',
        status: 'Unexpected version history API response status',
      },
      refusals: { 409: ApiErrorMessages.VERSION_ALREADY_EXISTS, 429: 'Too many requests' },
    },
    ...call,
  );
