import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { startTestBackend, type TestBackend } from '../../local-backend/testing.mjs';
import { analyticsSdk } from '../platform/analyticsSdk';
import { crashReports } from '../platform/crashReports';
import { createFlagService } from '../platform/flagService';
import { supportChatSdk } from '../platform/supportChatSdk';

let backend: TestBackend;
let tracking: typeof import('../diagnostics/trackEvent');
let logging: typeof import('../diagnostics/logError');
let flags: typeof import('../diagnostics/flags');
let endpoints: typeof import('./endpoints');
let errors: typeof import('./errors');

const sent = {
  analytics: [] as string[],
  chat: [] as [string, object][],
  crashes: [] as Error[],
};

beforeAll(async () => {
  // Its own, since the flags that it switches are everybody's.
  backend = await startTestBackend({ own: true });
  process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL = backend.url;
  tracking = await import('../diagnostics/trackEvent');
  logging = await import('../diagnostics/logError');
  flags = await import('../diagnostics/flags');
  endpoints = await import('./endpoints');
  errors = await import('./errors');
  tracking.postEventSeam.bind((await import('./event')).event);
  (await import('./session')).initializeParse();
  (await import('../diagnostics/firebase')).initializeFirebaseAnalytics();
});
afterAll(() => backend.stop());

beforeEach(() => {
  for (const list of Object.values(sent)) list.length = 0;
  vi.spyOn(console, 'info').mockImplementation(() => undefined);
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const chatEvent = async (name: string, meta: object) =>
    void sent.chat.push([name, structuredClone(meta)]);
  const analyticsEvent = (name: string) => void sent.analytics.push(name);
  analyticsSdk.connect({ ...analyticsSdk.current, logEvent: analyticsEvent });
  supportChatSdk.connect({ ...supportChatSdk.current, logEvent: chatEvent });
  crashReports.connect({
    ...crashReports.current,
    recordError: error => void sent.crashes.push(error),
  });
});
afterEach(() => {
  for (const sdk of [analyticsSdk, supportChatSdk, crashReports]) sdk.disconnect();
});

const posted = async (name: string) =>
  (await backend.events()).filter(event => event.name === name);

describe('an event', () => {
  it('reaches all three sinks, the backend only after the start-up call', async () => {
    const tap = tracking.trackButtonTap({ action: 'send' });
    await new Promise(resolve => setTimeout(resolve, 50));
    expect(await posted('mobile-button-tap')).toEqual([]);
    await endpoints.startup();
    await tap;

    expect(sent.analytics).toEqual(['mobile_button_tap']);
    expect(sent.chat).toEqual([['mobile-button-tap', { action: 'send' }]]);
    const [event] = await posted('mobile-button-tap');
    expect(event?.meta).toMatchObject({
      action: 'send',
      shouldNotTrackIntercom: true,
      abTests: { expenses: { enabled: expect.any(Boolean) } },
    });
  });

  it.each([
    ['analytics', () => analyticsSdk.connect({ ...analyticsSdk.current, logEvent: broken })],
    ['support chat', () => supportChatSdk.connect({ ...supportChatSdk.current, logEvent: broken })],
  ])('is no trouble while %s is down', async (_, breakIt) => {
    breakIt();
    const name = `still-sent-${crypto.randomUUID()}`;
    await expect(tracking.trackEvent({ name })).resolves.toBeUndefined();
    await vi.waitFor(async () => expect(await posted(name)).toHaveLength(1));
  });
  const broken = () => {
    throw new Error('Service is down');
  };

  it('is no trouble while the backend fails', async () => {
    await backend.addRule({ path: '/event', status: 500 });
    await expect(tracking.trackEvent({ name: 'lost' })).resolves.toBeUndefined();
    expect(sent.chat).toEqual([['lost', {}]]);
  });
});

describe('an error', () => {
  it('is reported in English, without tokens, and as a crash record', async () => {
    const { errorMessages } = await import('../i18n/messages/errorMessages');
    const error = new errors.IntlError(errorMessages.network, {
      message: 'at /x?token=r:hidden&page=1',
    });
    await logging.logError(error.withCode('X'), 'sync', {
      address: 'https://x/?sessionToken=r:hidden',
    });
    await logging.logWarning(undefined, 'sync');

    const [event] = await posted('error');
    expect(event?.meta).toMatchObject({
      type: 'sync',
      message: expect.stringMatching(/^Sorry we.*page=1/s),
    });
    expect(event?.meta).not.toHaveProperty('code');
    expect(
      JSON.stringify([await backend.events(), sent.chat, sent.crashes.map(String)]),
    ).not.toContain('hidden');
    expect(sent.crashes).toHaveLength(1);
    expect((await posted('warning'))[0]?.meta?.message).toBe('Error message is missing!');
  });
});

describe('feature flags', () => {
  it('tell the screens at once when the service answers, and stay while it is down', async () => {
    const seen: boolean[] = [];
    const stop = flags.flagsmith.subscribe(() => seen.push(flags.hasFeature('expenses')));
    await backend.setFlags({ expenses: true });
    await flags.flagsmith.getFlags();
    await backend.setFlags({ expenses: false }, 'user_1');
    await flags.flagsmith.identify('user_1', { currency: 'USD' });
    await backend.addRule({ path: '/api/v1/', status: 500 });
    await expect(flags.flagsmith.getFlags()).rejects.toThrow('500');
    stop();
    expect(seen).toEqual([true, false]);
    expect(flags.hasFeature('unheard_of')).toBe(false);
  });

  it('are those of whoever came meanwhile before anybody goes on', async () => {
    const service = createFlagService({
      api: `${backend.url}/api/v1/`,
      environmentID: 'local',
      defaultFlags: {},
      cache: { getItem: async () => null, setItem: async () => undefined },
    });
    await backend.setFlags({ expenses: true }, 'user_2');
    await backend.addRule({ path: '/api/v1/identities', delay: 300 });
    const before = service.getFlags();
    const after = service.identify('user_2', {});
    await before;
    expect(service.hasFeature('expenses')).toBe(true);
    await after;
  });
});
