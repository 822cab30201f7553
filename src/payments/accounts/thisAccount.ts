import { getSessionToken } from '../../backend/sessionToken';
import { keyValueStore } from '../../platform/keyValue';

const sessionOfNow = async () => (await getSessionToken()) ?? '';

export class AccountChangedError extends Error {}

async function assertStill(session: string): Promise<void> {
  if ((await sessionOfNow()) !== session) {
    throw new AccountChangedError('The account has changed meanwhile');
  }
}

/** What is asked for one account must not reach the next: a late answer fails. */
export async function forThisAccount<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  const session = await sessionOfNow();
  const answer = await ask();
  await assertStill(session);
  return answer;
}

/** Makes work that may begin later, though not for another account. */
export function holdToAccount<Result>(work: () => Promise<Result>): () => Promise<Result> {
  const session = sessionOfNow();
  return async () => {
    await assertStill(await session);
    return forThisAccount(work);
  };
}

/** Keeps something of the account on the device until the account leaves it. */
export async function storeForThisAccount(key: string, value: string): Promise<void> {
  const session = await sessionOfNow();
  await keyValueStore.setItem(key, value);
  try {
    await assertStill(session);
  } catch (error) {
    // The store may have been emptied just before this was written.
    await keyValueStore.removeItem(key);
    throw error;
  }
}
