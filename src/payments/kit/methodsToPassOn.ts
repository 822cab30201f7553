import { AsyncStorageKeys } from '../../config/keys';
import { keyValueStore } from '../../platform/keyValue';
import { turns } from '../../platform/turns';
import { storeForThisAccount } from '../accounts/thisAccount';

/** Estimates by the invoices that were made from them. */
type Sources = Readonly<Record<string, string>>;

const key = AsyncStorageKeys.METHODS_TO_PASS_ON;
const inTurn = turns(1);

const read = async (): Promise<Sources> => JSON.parse((await keyValueStore.getItem(key)) ?? '{}');

const change = (make: (sources: Sources) => Sources): Promise<void> =>
  inTurn(async () => storeForThisAccount(key, JSON.stringify(make(await read()))));

/** Invoices that still have to get the payment methods of their estimates. It outlives the app's end. */
export const methodsToPassOn = {
  read,
  add: (copyId: string, sourceId: string) =>
    change(sources => ({ ...sources, [copyId]: sourceId })),
  remove: (copyId: string) =>
    change(sources =>
      Object.fromEntries(Object.entries(sources).filter(([waiting]) => waiting !== copyId)),
    ),
};
