import type { BusinessData } from './generateData';

/** As the object store writes dates; a record's own stamp travels as a number. */
function onTheWire(record: object): object {
  const encode = (value: unknown): unknown => {
    if (value instanceof Date) return { __type: 'Date', iso: value.toISOString() };
    if (Array.isArray(value)) return value.map(encode);
    if (value === null || typeof value !== 'object') return value;
    const filled = Object.entries(value).filter(
      ([, inner]) => inner !== null && inner !== undefined,
    );
    return Object.fromEntries(filled.map(([key, inner]) => [key, encode(inner)]));
  };
  const { updated, subtotal, ...rest } = record as { updated: Date; subtotal?: number };
  const sent = { ...(encode(rest) as object), updated: updated.getTime() };
  return subtotal === undefined ? sent : { ...sent, subTotal: subtotal };
}

/** Puts records on the server as another device of the account would, and ends its onboarding. */
export async function fillAccount(
  backendUrl: string,
  sessionToken: string,
  { settings = [], clients = [], items = [], documents = [], messages = [] }: Partial<BusinessData>,
): Promise<void> {
  const parse = async (method: string, path: string, body?: object) => {
    const reply = await fetch(`${backendUrl}/parse/${path}`, {
      method,
      headers: {
        'content-type': 'application/json',
        'x-parse-application-id': 'fennimar-local',
        'x-parse-session-token': sessionToken,
      },
      body: body && JSON.stringify(body),
    });
    const answer = await reply.json();
    const refused = reply.ok ? [answer].flat().find(one => one.error) : answer;
    if (refused) throw new Error(`${path}: ${JSON.stringify(refused)}`);
    return answer;
  };

  const classes = {
    Setting: settings,
    Client: clients,
    Item: items,
    Invoice: documents,
    Msg: messages.map(({ status, ...message }) => ({
      ...message,
      status: status && { ...status, eventTime: status.eventTime.getTime() },
    })),
  };
  for (const [className, records] of Object.entries(classes)) {
    for (let from = 0; from < records.length; from += 100) {
      const requests = records.slice(from, from + 100).map(record => ({
        method: 'POST',
        path: `/parse/classes/${className}`,
        body: onTheWire(record),
      }));
      await parse('POST', 'batch', { requests });
    }
  }
  const { objectId } = await parse('GET', 'users/me');
  await parse('PUT', `users/${objectId}`, { onboardingCompleted: true });
}
