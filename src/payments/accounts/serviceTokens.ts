import { getSessionToken } from '../../backend/sessionToken';
import { secureAddress } from '../../backend/transfers';
import { Env } from '../../config/env';
import { keyValueStore } from '../../platform/keyValue';
import { AsyncStorageKeys } from '../../config/keys';
import { inTime, requestInTime } from './serviceRequest';
import { forThisAccount, storeForThisAccount } from './thisAccount';

/** So that a token doesn't end while its request is under way. */
const shortestLife = 60_000;

/** Trades the session for a service's own token. */
async function exchangeToken(sessionToken: string, address: string): Promise<{ token: string }> {
  const response = await requestInTime(secureAddress(address), {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ sessionToken }),
  });
  if (!response.ok) throw new Error(`Unexpected status ${response.status} POST ${address}`);
  const reply = (await inTime(response.json())) as { token?: unknown } | null;
  if (typeof reply?.token !== 'string' || !reply.token) {
    throw new Error(`No token returned by ${address}`);
  }
  return { token: reply.token };
}

/** By the end that the token names itself; one that names none is taken as it is. */
export function isTokenExpired(token: string, now = Date.now()): boolean {
  try {
    const payload = token.split('.')[1] ?? '';
    const { exp } = JSON.parse(atob(payload.replace(/-/g, '+').replace(/_/g, '/')));
    return typeof exp === 'number' && exp * 1000 < now + shortestLife;
  } catch {
    return false;
  }
}

function tokenOf(key: string, exchangeAddress: string): () => Promise<string> {
  // Several calls at once, as at the start of the app, share one exchange.
  let running: { session: string; token: Promise<string> } | undefined;

  async function exchange(session: string): Promise<string> {
    const { token } = await forThisAccount(() => exchangeToken(session, exchangeAddress));
    await storeForThisAccount(key, token);
    return token;
  }

  return async () => {
    const held = await keyValueStore.getItem(key);
    if (held && !isTokenExpired(held)) return held;
    const session = await getSessionToken();
    if (!session) throw new Error('Missing parse token');
    if (running?.session !== session) {
      const own = { session, token: exchange(session) };
      running = own;
      const done = () => {
        if (running === own) running = undefined;
      };
      own.token.then(done, done);
    }
    return running.token;
  };
}

export const getPaypalToken = tokenOf(
  AsyncStorageKeys.PAYPAL_TOKEN,
  `${Env.PAYPAL_URL}/auth/exchange-token`,
);
export const getStripeToken = tokenOf(
  AsyncStorageKeys.STRIPE_TOKEN,
  `${Env.STRIPE_URL}/auth/exchange-token`,
);
export const getFmPaymentsToken = tokenOf(
  AsyncStorageKeys.FM_PAYMENTS_TOKEN,
  `${Env.FM_PAYMENTS_URL}/auth/exchange-token`,
);
/** For the payments website, which is only ever opened as a page. */
export const getPaymentsWebToken = tokenOf(
  AsyncStorageKeys.PAYMENTS_WEB_TOKEN,
  `${Env.PAYMENTS_WEB_URL}/api/auth/exchange-token`,
);

/** A service refused this token; the next call gets a new one. */
export async function dropToken(refused: string): Promise<void> {
  const { PAYPAL_TOKEN, STRIPE_TOKEN, FM_PAYMENTS_TOKEN } = AsyncStorageKeys;
  for (const key of [PAYPAL_TOKEN, STRIPE_TOKEN, FM_PAYMENTS_TOKEN]) {
    // Another call may have fetched a new one meanwhile.
    if ((await keyValueStore.getItem(key)) === refused) await keyValueStore.removeItem(key);
  }
}
