import { afterAll, beforeAll, expect, it } from 'vitest';
import type { TestBackend } from '../../../local-backend/testing.mjs';
import { type Device, devicesSharing, smallTables, startSyncBackend } from './testing';

// Three devices live through a random story each. `npm run test:sync -- --runs 500` tells more of
// them, `-- --seed 17 --runs 1` one that went wrong.
const firstSeed = Number(process.env.SYNC_SEED ?? 1);
const runs = Number(process.env.SYNC_RUNS ?? 60);
const AT_ONCE = 6;

let backend: TestBackend;
beforeAll(async () => {
  backend = await startSyncBackend();
});
afterAll(() => backend.stop());

function randomFrom(seed: number) {
  let state = seed;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  const below = (limit: number) => Math.floor(next() * limit);
  return {
    below,
    chance: (share: number) => next() < share,
    pick: <T>(of: T[]) => of[below(of.length)]!,
  };
}

const SETTING = 'company.name';

async function tellStory(seed: number): Promise<void> {
  const random = randomFrom(seed);
  const devices = await devicesSharing(backend, 3);
  const clients = [crypto.randomUUID(), crypto.randomUUID()];
  const keys = [...clients, SETTING];
  const story: string[] = [];
  /** Every edit, and the one that its author saw when making it. */
  const madeFrom = new Map<string, string | null | undefined>();

  const read = (device: Device, key: string) =>
    key === SETTING ? device.setting(key) : device.client(key)?.billingName;

  function edit(device: Device, name: string) {
    const key = random.pick(keys);
    const text = `${name}.${madeFrom.size}`;
    madeFrom.set(text, read(device, key));
    if (key === SETTING) device.saveSetting(key, text);
    else device.saveClient(key, text);
    const deletes = key !== SETTING && random.chance(0.15);
    if (deletes) device.deleteClient(key);
    story.push(`${name} ${deletes ? 'deletes' : 'edits'} ${keys.indexOf(key)}: ${text}`);
  }

  async function sync(device: Device, name: string) {
    const fails = random.chance(0.35);
    const failure = random.chance(0.5)
      ? ({ kind: 'after', call: 'save' } as const)
      : { kind: random.pick(['before', 'after'] as const), after: random.below(6) };
    device.network.fail(fails ? failure : undefined);
    const isFull = random.chance(0.1);
    const outcome = await device.sync({ isFull, only: smallTables }).then(
      () => 'syncs',
      error =>
        error.message === 'Network request failed' ? 'fails to sync' : Promise.reject(error),
    );
    story.push(`${name} ${outcome}${isFull ? ' fully' : ''}`);
  }

  function setClock(device: Device, name: string) {
    const hours = random.below(49) - 24;
    device.setClock(hours * 3_600_000);
    story.push(`${name} has its clock ${hours} h off`);
  }

  devices.forEach((device, index) => setClock(device, 'ABC'[index]!));
  for (let step = 0; step < 24; step++) {
    const index = random.below(devices.length);
    const device = devices[index]!;
    const name = 'ABC'[index]!;
    const what = random.below(10);
    if (what < 5) edit(device, name);
    else if (what < 8) await sync(device, name);
    else if (what < 9) {
      const syncing = Promise.all(devices.map((each, i) => sync(each, 'ABC'[i]!)));
      // Somebody types on.
      edit(device, name);
      await syncing;
    } else {
      setClock(device, name);
    }
  }

  for (const device of devices) device.network.fail();
  for (let round = 0; round < 2; round++) {
    for (const device of devices) await device.sync({ only: smallTables });
  }

  const told = `seed ${seed}\n${story.join('\n')}`;
  for (const key of keys) {
    const ends = devices.map(device => [read(device, key), device.client(key)?.deleted]);
    expect(ends, `all agree on ${keys.indexOf(key)}, ${told}`).toEqual([ends[0], ends[0], ends[0]]);
    // Of two edits made at once one must give way; but an edit made in the knowledge of another never does.
    const end = ends[0]![0] as string | undefined;
    const later = end && [...madeFrom].find(([, from]) => from === end);
    expect(later, `nothing newer than ${end} is gone, ${told}`).toBeFalsy();
  }
  expect(
    devices.map(device => device.database.hasUnpushed()),
    told,
  ).toEqual([false, false, false]);
}

it(`ends in agreement, whatever happens (${runs} stories)`, {
  timeout: 30_000 + runs * 5000,
}, async () => {
  const seeds = Array.from({ length: runs }, (_, index) => firstSeed + index);
  const teller = async () => {
    for (let seed = seeds.shift(); seed !== undefined; seed = seeds.shift()) await tellStory(seed);
  };
  await Promise.all(Array.from({ length: AT_ONCE }, teller));
  expect(seeds).toEqual([]);
});
