import { ApiErrorMessages, asError, isNetworkError } from '../../backend/errors';
import { secureAddress } from '../../backend/transfers';
import { Env } from '../../config/env';
import { withoutTokens } from '../../diagnostics/redact';
import { getOS } from '../../platform/platformHelpers';
import { inTime, requestInTime } from './serviceRequest';
import { dropToken, getFmPaymentsToken, getPaypalToken, getStripeToken } from './serviceTokens';

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH';

function clientOf(baseAddress: string, getToken: () => Promise<string>) {
  /** One call to the service; resolves with the JSON of its reply. */
  async function invoke<Reply>(
    method: Method,
    path: string,
    body?: unknown,
    skipAuth = false,
  ): Promise<Reply> {
    const address = secureAddress(`${baseAddress}${path}`);
    const token = skipAuth ? undefined : await getToken();
    let response: Response;
    try {
      response = await requestInTime(address, {
        method,
        headers: {
          'Content-Type': 'application/json',
          'x-fm-platform': getOS(),
          'x-fm-version': Env.APP_VERSION,
          ...(token && { Authorization: `Bearer ${token}` }),
        },
        ...(body !== undefined && { body: JSON.stringify(body) }),
      });
    } catch (thrown) {
      // Browsers and phones each have their own words for "no network".
      const reason =
        thrown instanceof TypeError || isNetworkError(thrown)
          ? ApiErrorMessages.NETWORK_REQUEST_FAILED
          : asError(thrown).message;
      throw new Error(`Unexpected error calling api ${method} ${address}: ${reason}`);
    }
    if (response.ok) return (await inTime(response.json())) as Reply;
    console.error(`Status ${response.status} ${method} ${address}`);
    if (response.status === 401 && token) await dropToken(token);
    const text = JSON.stringify(withoutTokens(await inTime(response.text())));
    throw new Error(`Unexpected status ${response.status} ${method} ${address}: ${text}`);
  }

  return { invoke };
}

export const paypalService = clientOf(Env.PAYPAL_URL, getPaypalToken);
export const stripeService = clientOf(Env.STRIPE_URL, getStripeToken);
export const fmPaymentsService = clientOf(Env.FM_PAYMENTS_URL, getFmPaymentsToken);
