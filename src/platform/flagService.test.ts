import { afterEach, expect, it, vi } from 'vitest';
import { createFlagService } from './flagService';

afterEach(() => vi.unstubAllGlobals());

it('reads an answer as it was asked for, also when the user has become known meanwhile', async () => {
  const flag = (name: string) => ({ enabled: true, feature: { name } });
  const answers: ((body: unknown) => void)[] = [];
  vi.stubGlobal('fetch', async () => ({
    ok: true,
    json: () => new Promise(resolve => answers.push(resolve)),
  }));
  const flags = createFlagService({
    api: 'https://flags.example/',
    environmentID: 'local',
    defaultFlags: {},
    cache: { getItem: async () => null, setItem: async () => undefined },
  });
  const forAnybody = flags.getFlags();
  const forUser = flags.identify('user_1', {});
  await vi.waitFor(() => expect(answers).toHaveLength(2));
  answers[1]!({ flags: [flag('expenses')] });
  answers[0]!([flag('tarnik')]);
  await Promise.all([forAnybody, forUser]);
  expect([flags.hasFeature('expenses'), flags.hasFeature('tarnik')]).toEqual([true, false]);
});
