import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Env } from '../../../config/env';
import * as logging from '../../../diagnostics/logError';
import { createLookup } from './createLookup';
import { findAddresses } from './googlePlaces';
import { filterIndustryList, findIndustries } from './industries';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('a search while typing', () => {
  let found: string[];
  let answers: Map<string, (found: string | undefined) => void>;
  let lookup: ReturnType<typeof createLookup<string>>;
  beforeEach(() => {
    vi.useFakeTimers();
    found = [];
    answers = new Map();
    lookup = createLookup<string>(
      text => new Promise(resolve => answers.set(text, resolve)),
      text => void found.push(text),
    );
  });

  it('waits for a pause, and forgets what a later search has overtaken', async () => {
    lookup.searchSoon('12 O');
    vi.advanceTimersByTime(499);
    lookup.searchSoon('12 Or');
    vi.advanceTimersByTime(500);
    expect([...answers.keys()]).toEqual(['12 Or']);
    void lookup.searchNow('12 Orchard');
    answers.get('12 Orchard')?.('new');
    answers.get('12 Or')?.('old');
    await vi.runAllTimersAsync();
    expect(found).toEqual(['new']);
  });

  it('brings nothing back after the choice', async () => {
    void lookup.searchNow('12 Orchard');
    lookup.searchSoon('12 Orchard L');
    lookup.cancel();
    answers.get('12 Orchard')?.('late');
    await vi.runAllTimersAsync();
    expect([found, answers.size]).toEqual([[], 1]);
  });
});

describe('addresses', () => {
  const prediction = (description: string) => ({ description });
  const answer = (predictions: unknown) =>
    vi.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({ predictions }));

  it('are asked for from the fourth letter on, three at a time', async () => {
    const fetch = answer(['a', 'b', 'c', 'd'].map(prediction));
    expect(await findAddresses('12 ')).toEqual([]);
    expect(fetch).not.toHaveBeenCalled();
    expect(await findAddresses('12 &')).toHaveLength(3);
    expect(fetch.mock.calls[0]?.[0]).toContain('json?input=12%20%26&types=geocode&key=');
    answer([prediction('12 Orchard')]);
    expect(await findAddresses('12 Orchard')).toEqual([]);
    answer(undefined);
    expect(await findAddresses('12 Orchard')).toEqual([]);
  });

  it('fail without telling the key to anybody', async () => {
    const log = vi.spyOn(logging, 'logError').mockResolvedValue(undefined);
    const address = `${Env.GOOGLE_PLACES_URL}/maps?key=secret`;
    vi.spyOn(globalThis, 'fetch').mockRejectedValue(new Error(`Could not load ${address} now`));
    expect(await findAddresses('12 Orchard')).toBeUndefined();
    expect(log.mock.calls[0]?.[0]).toEqual(
      new Error('Failed to fetch google places - Could not load … now'),
    );
  });
});

it('finds industries by the beginning of their names, whatever the capitals', async () => {
  const names = async (text: string) =>
    (await findIndustries(text))?.suggestions.map(({ Category }) => Category);
  expect(await names('ACC')).toEqual(['Accountant', 'Accounting firm', 'Accounting school']);
  expect(await names('a')).toEqual([]);
  expect((await findIndustries('a'))?.hasNone).toBeUndefined();
  expect(await findIndustries('(.*')).toEqual({ suggestions: [], hasNone: true });
  expect((await names('plumber'))?.[0]).toBe('Plumber');
  expect(await names('repair shop')).toHaveLength(3);

  const list = [{ GCID: 'x', Category: 'İnşaat' }];
  expect(filterIndustryList(list, 'inş', 'tr-TR').suggestions).toEqual(list);
  expect(filterIndustryList(list, 'İNŞ', 'tr-TR').suggestions).toEqual(list);
  const english = [{ GCID: 'y', Category: 'Insurance agency' }];
  expect(filterIndustryList(english, 'İns', 'tr-TR').suggestions).toEqual(english);
});
