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
import { withTimeout } from './withTimeout';

export { getHeaders };

const unreachable = () =>
  new AppError('Unable to connect to fm-api').withCode(ParseErrorCodes.CONNECTION_FAILED);

async function send(address: string, request: RequestInit): Promise<Response> {
  try {
    return await fetch(address, request);
  } catch (failure) {
    // Browsers each have their own words for "no network"; the phone's transport has these.
    if (failure instanceof TypeError) throw new Error(ApiErrorMessages.NETWORK_REQUEST_FAILED);
    throw failure;
  }
}

/**
 * One call to the app's REST API: the reply's JSON, or the response itself where there is none.
 * A failure that shows a dead session ends that session before it is passed on.
 */
export async function invoke<Reply = unknown>(
  method: string,
  path: string,
  body?: unknown,
  sessionToken?: string,
  timeout?: number,
): Promise<Reply> {
  const address = `${Env.API_URL}/api/v3/app/${path}`;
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
      `Unexpected error calling api ${method} ${shownAddress}: ${withoutTokens(asError(thrown).message)}`,
    );
  }

  if (response.status === 429) throw new Error('Too many requests');
  if (response.ok) {
    try {
      return (await response.json()) as Reply;
    } catch (thrown) {
      // The connection broke off in the middle of the reply.
      if (asError(thrown).name !== 'SyntaxError') throw unreachable();
      return response as Reply;
    }
  }

  console.warn(`Status ${response.status} ${method} ${shownAddress}`);
  const text = withoutTokens(await response.text());
  const error = new Error(
    `Unexpected API response status ${response.status} ${method} ${shownAddress}: ${JSON.stringify(text)}`,
  );
  if (isSessionExpiredError(error)) await expireSession(sentToken);
  throw error;
}
