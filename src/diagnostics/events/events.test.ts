import { afterEach, expect, it, vi } from 'vitest';
import { eventDescriptions, metaPropertiesDescriptions } from './catalogue';
import { FmEvents, mkBaseUrl } from './FmEvents';

afterEach(() => vi.unstubAllGlobals());

const visitor = {
  user: { id: 'u', accountId: 'a' },
  app: 'app',
  platform: 'ios',
  extraUserProperties: { plan: 'old', size: 1 },
};

it('sends the event before the visitor, whose tests win over properties of the same name', async () => {
  const request = vi.fn(async (_address: string, _request: { body: string }) => new Response('{}'));
  vi.stubGlobal('fetch', request);
  await new FmEvents('nowhere', { baseUrl: 'https://events.example' }).identify(visitor, {
    plan: 2,
  });
  const [address, { body }] = request.mock.calls[0]!;
  expect(address).toBe('https://events.example/eventBus');
  expect(body).toMatch(/^\{"event":\{"id":"[^"]+","meta":\{\},"name":"identify"/);
  expect(JSON.parse(body).visitor.extraUserProperties).toEqual({ plan: 2, size: 1 });
});

it('says what the service answered, or that nobody did', async () => {
  const events = new FmEvents('staging');
  vi.stubGlobal('fetch', async () => new Response('{"a":1}', { status: 500 }));
  await expect(events.identify(visitor, {})).rejects.toThrow(
    '500 - Failed to send event identify to bus: {"a":1}',
  );
  vi.stubGlobal('fetch', async () => Promise.reject(new TypeError('fetch failed')));
  await expect(events.identify(visitor, {})).rejects.toThrow(
    'undefined - Failed to send event identify to bus: undefined',
  );
  expect(() => mkBaseUrl('Production')).toThrow("Environment type 'Production' is invalid");
});

it('knows every event and property once', () => {
  expect(Object.keys(eventDescriptions)).toHaveLength(260);
  expect(Object.keys(metaPropertiesDescriptions)).toHaveLength(219);
});
