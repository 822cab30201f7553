// What happens to the account on this device, for areas that keep something of it. The account itself
// knows none of them.

function announcement<Listener extends () => unknown>() {
  const listeners = new Set<Listener>();
  return {
    listen(listener: Listener): () => void {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    tell: () => [...listeners].map(listener => listener()),
  };
}

const start = announcement<() => Promise<void>>();
const arrival = announcement();
const departure = announcement();

/** Called at each start of the app, for what was stored of the account. The first screen waits for it. */
export const onAccountRead = start.listen;
export const readAccount = async (): Promise<void> => void (await Promise.all(start.tell()));

/** Called when somebody is signed in: at the start, after a login and after a sign-up. Nobody waits. */
export const onAccountCame = arrival.listen;
export const greetAccount = (): void => void arrival.tell();

/** Called when the account leaves this device, for whatever an area holds in memory of it. */
export const onAccountLeft = departure.listen;
export const forgetAccountInMemory = (): void => void departure.tell();
