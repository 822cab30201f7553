import { runInAction } from 'mobx';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Env } from '../../../config/env';
import * as logging from '../../../diagnostics/logError';
import { localeStore } from '../../../i18n/localeStore';
import { createLookup } from './createLookup';
import { findAddresses } from './googlePlaces';
import { findIndustries } from './industries';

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

describe('industries', () => {
  const names = async (text: string) =>
    (await findIndustries(text))?.suggestions.map(({ Category }) => Category);
  afterEach(() => runInAction(() => (localeStore.locale = 'en-US')));

  it('are found by the beginning of their names first, whatever the capitals', async () => {
    expect(await names('ACC')).toEqual(['Accountant', 'Accounting firm', 'Accounting school']);
    expect(await findIndustries('a')).toEqual({ suggestions: [] });
    expect((await names('plumber'))?.[0]).toBe('Plumber');
    expect(await names('repair shop')).toHaveLength(3);
  });

  it.each([
    ['en-US', 'roofer', 'Roofing contractor'],
    ['en-US', 'plumbing and heating', 'Plumber'],
    ['en-US', 'plumbing', 'Plumber'],
    ['pt-BR', 'telhado', 'Telhadista'],
    ['de-DE', 'Installateur', 'Gasinstallateur'],
    ['de-DE', 'Dachdeckermeister', 'Dachdecker'],
    ['de-DE', 'Hausmeister', 'Bauhandwerker'],
    ['de-DE', 'roofing', 'Roofing contractor'],
    ['ja-JP', '配管', '水道工事業者・配管工'],
    ['ja-JP', '配管工事', '水道工事業者・配管工'],
    ['fr-FR', 'electricien', 'Électricien'],
    ['tr-TR', 'İNŞAAT F', 'İnşaat Firması'],
  ])('offer something for every trade: in %s, "%s" finds "%s"', async (locale, typed, offered) => {
    runInAction(() => (localeStore.locale = locale));
    expect(await names(typed)).toContain(offered);
  });

  it('are the most general ones when nothing fits', async () => {
    expect(await names('(.*')).toEqual(['Contractor', 'Consultant', 'Store']);
    expect((await findIndustries('(.*'))?.hasNone).toBe(true);
  });
});
