import { Env } from '../../config/env';
import { getBundleId } from '../../platform/deviceInfo';
import { getOS } from '../../platform/platformHelpers';
import { timeUuid } from '../../platform/timeUuid';
import { getSessionState } from '../../seams/session';
import { EventTrackingPaths } from './enums';

type Properties = Record<string, unknown>;

export interface BusEvent {
  id: string;
  meta: Properties;
  name: string;
  /** Milliseconds since the epoch */
  timestamp: number;
}

export interface Visitor {
  user: { id: string; accountId: string };
  app: string;
  platform: string;
  extraUserProperties?: Properties;
}

export class InvalidArgumentError extends Error {}
export class RequestFailedError extends Error {}

const addresses = new Map([
  ['production', Env.EVENTS_URL_PRODUCTION],
  ['staging', Env.EVENTS_URL_STAGING],
  ['development', Env.EVENTS_URL_STAGING],
  ['sandbox', Env.EVENTS_URL_SANDBOX],
]);

export function mkBaseUrl(environment: string): string {
  const address = addresses.get(environment);
  if (address === undefined) {
    throw new InvalidArgumentError(`Environment type '${environment}' is invalid`);
  }
  return address;
}

export class EventBridge {
  constructor(readonly baseUrl: string) {}

  /** One request for each event; whoever sends it hears of a failure. */
  async sendToBus(visitor: Visitor, event: BusEvent): Promise<void> {
    let status: number | undefined;
    let body: unknown;
    try {
      const reply = await fetch(`${this.baseUrl}${EventTrackingPaths.eventBus}`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ event, visitor }),
      });
      if (reply.ok) {
        console.debug(`Event sent to bus: ${event.name}`);
        return;
      }
      status = reply.status;
      const text = await reply.text();
      try {
        body = JSON.parse(text);
      } catch {
        body = text;
      }
    } catch {
      // Nobody answered: the message says so by naming neither status nor reply.
    }
    const message = `${status} - Failed to send event ${event.name} to bus: ${JSON.stringify(body)}`;
    console.debug(message);
    throw new RequestFailedError(message);
  }
}

/** The client of the events service. */
export class FmEvents {
  private readonly eventBridge: EventBridge;

  constructor(
    readonly environment: string,
    options?: { baseUrl?: string },
  ) {
    this.eventBridge = new EventBridge(options?.baseUrl || mkBaseUrl(environment));
  }

  get baseUrl(): string {
    return this.eventBridge.baseUrl;
  }

  sendEvent(visitor: Visitor, event: BusEvent): Promise<void> {
    return this.eventBridge.sendToBus(visitor, event);
  }

  /** Keeps what is known of the user up to date where events are passed on to. */
  identify(visitor: Visitor, abTests: Properties): Promise<void> {
    return this.sendEvent(
      { ...visitor, extraUserProperties: { ...visitor.extraUserProperties, ...abTests } },
      { id: timeUuid(), meta: {}, name: 'identify', timestamp: Date.now() },
    );
  }
}

export const fmEvents = new FmEvents(Env.IS_STAGING || Env.IS_TESTING ? 'staging' : 'production');

interface Identity {
  abTests: Properties;
  extraUserProperties: Properties;
}

/** Never fails: no property is worth disturbing anybody. */
export async function amplitudeIdentify({ abTests, extraUserProperties }: Identity): Promise<void> {
  try {
    const { userId: id, accountId = '' } = getSessionState();
    if (!id || !fmEvents.baseUrl) return;
    const user = { id, accountId };
    const visitor = { user, app: getBundleId(), platform: getOS(), extraUserProperties };
    await fmEvents.identify(visitor, abTests);
  } catch {
    // The next one brings the same.
  }
}
