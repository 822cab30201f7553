import { ApiErrorMessages, asError } from '../../backend/errors';
import { secureAddress } from '../../backend/transfers';
import { Env } from '../../config/env';
import { withoutTokens } from '../../diagnostics/redact';
import { getOS } from '../../platform/platformHelpers';
import { getFmPaymentsToken, getPaypalToken, getStripeToken } from './serviceTokens';

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH';

function clientOf(baseAddress: string, getToken: () => Promise<string>) {
  async function headers(skipAuth: boolean): Promise<Record<string, string>> {
    return {
      'Content-Type': 'application/json',
      'x-fm-platform': getOS(),
      'x-fm-version': Env.APP_VERSION,
      ...(!skipAuth && { Authorization: `Bearer ${await getToken()}` }),
    };
  }

  /** One call to the service; resolves with the JSON of its reply. */
  async function invoke<Reply>(
    method: Method,
    path: string,
    body?: unknown,
    skipAuth = false,
  ): Promise<Reply> {
    const address = secureAddress(`${baseAddress}${path}`);
    const request = { method, headers: await headers(skipAuth) };
    const abort = new AbortController();
    const timer = setTimeout(() => abort.abort(), Env.PAYMENTS_API_REQUEST_TIMEOUT);
    let response: Response;
    try {
      response = await fetch(address, {
        ...request,
        signal: abort.signal,
        ...(body !== undefined && { body: JSON.stringify(body) }),
      });
    } catch (thrown) {
      // Browsers each have their own words for "no network"; the phone's transport has these.
      const reason =
        thrown instanceof TypeError
          ? ApiErrorMessages.NETWORK_REQUEST_FAILED
          : asError(thrown).message;
      throw new Error(`Unexpected error calling api ${method} ${address}: ${reason}`);
    } finally {
      clearTimeout(timer);
    }
    if (response.ok) return (await response.json()) as Reply;
    console.error(`Status ${response.status} ${method} ${address}`);
    const text = JSON.stringify(withoutTokens(await response.text()));
    throw new Error(`Unexpected status ${response.status} ${method} ${address}: ${text}`);
  }

  return { invoke };
}

export const paypalService = clientOf(Env.PAYPAL_URL, getPaypalToken);
export const stripeService = clientOf(Env.STRIPE_URL, getStripeToken);
export const fmPaymentsService = clientOf(Env.FM_PAYMENTS_URL, getFmPaymentsToken);
