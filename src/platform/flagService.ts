export interface Flag {
  enabled: boolean;
  value?: unknown;
}

export type Flags = Record<string, Flag>;
export type Traits = Record<string, unknown>;

interface FlagServiceOptions {
  api: string;
  environmentID: string;
  defaultFlags: Flags;
  cache: {
    getItem(key: string): Promise<string | null>;
    setItem(key: string, value: string): Promise<void>;
  };
}

interface FlagState {
  enabled: boolean;
  feature_state_value?: unknown;
  feature: { name: string };
}

const CACHE_KEY = 'FLAGSMITH_DB';

function readFlags(states: FlagState[]): Flags {
  return Object.fromEntries(
    states.map(state => [
      state.feature.name,
      { enabled: state.enabled === true, value: state.feature_state_value },
    ]),
  );
}

/** Feature switches of the Flagsmith service: defaults first, then the last run's, then the current. */
export function createFlagService({ api, environmentID, defaultFlags, cache }: FlagServiceOptions) {
  let flags: Flags = defaultFlags;
  let identity: { identifier: string; traits: Traits } | undefined;
  let hasAnswered = false;
  let latest: Promise<void> | undefined;
  const listeners = new Set<() => void>();

  const show = (known: Flags) => {
    const next = { ...defaultFlags, ...known };
    if (JSON.stringify(next) === JSON.stringify(flags)) return;
    flags = next;
    for (const listener of listeners) listener();
  };

  const loaded = cache
    .getItem(CACHE_KEY)
    .then(cached => {
      if (cached && !hasAnswered) show(JSON.parse(cached));
    })
    .catch(() => undefined);

  async function request(): Promise<FlagState[]> {
    // Who the flags are for may change while the service answers, and the answers differ in form.
    const asker = identity;
    const headers: Record<string, string> = {
      'X-Environment-Key': environmentID,
      'Content-Type': 'application/json',
    };
    const reply = asker
      ? await fetch(`${api}identities/`, {
          method: 'POST',
          headers,
          body: JSON.stringify({
            identifier: asker.identifier,
            traits: Object.entries(asker.traits).map(([trait_key, trait_value]) => ({
              trait_key,
              trait_value,
            })),
          }),
        })
      : await fetch(`${api}flags/`, { headers });
    if (!reply.ok) throw new Error(`Flag service answered ${reply.status}`);
    const body = await reply.json();
    return asker ? body.flags : body;
  }

  /** Resolves when the flags are there of whoever uses the app by then. */
  function getFlags(): Promise<void> {
    if (!environmentID) return Promise.resolve();
    const asked: Promise<void> = request().then(async states => {
      // The answer for an identity that has changed meanwhile would switch the wrong features.
      if (asked !== latest) return latest;
      const known = readFlags(states);
      hasAnswered = true;
      show(known);
      return cache.setItem(CACHE_KEY, JSON.stringify(known)).catch(() => undefined);
    });
    latest = asked;
    return asked;
  }

  return {
    /** Resolves when the previous run's flags are in place. */
    loaded,
    /** Whether this account has had an answer before. */
    hasStored: async (): Promise<boolean> => Boolean(await cache.getItem(CACHE_KEY)),
    hasFeature: (name: string): boolean => flags[name]?.enabled === true,
    getAllFlags: (): Flags => flags,
    getFlags,
    identify(identifier: string, traits: Traits): Promise<void> {
      identity = { identifier, traits };
      return getFlags();
    },
    subscribe(listener: () => void): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

export type FlagService = ReturnType<typeof createFlagService>;
