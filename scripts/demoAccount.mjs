// Fills the local backend with a demonstration account and prints its login.
import { connect } from '../local-backend/testClient.mjs';
import { generateData } from './bench/generateData.ts';

const [url] = process.argv.slice(2);
const login = { username: 'demo@example.com', password: 'demo' };
const backend = connect(url);
const known = await backend.call('POST', '/api/v3/app/login', login);
if (!known.succeeded) await createAccount();
console.log(`\n  Demonstration account: ${login.username}, password "${login.password}"\n`);

/** As the object store writes dates; the records' own stamp travels as a number. */
function onTheWire({ updated, subtotal, ...record }) {
  const encode = value => {
    if (value instanceof Date) return { __type: 'Date', iso: value.toISOString() };
    if (Array.isArray(value)) return value.map(encode);
    if (value === null || typeof value !== 'object') return value;
    return Object.fromEntries(
      Object.entries(value)
        .filter(([, inner]) => inner !== null && inner !== undefined)
        .map(([key, inner]) => [key, encode(inner)]),
    );
  };
  const sent = { ...encode(record), updated: updated.getTime() };
  return subtotal === undefined ? sent : { ...sent, subTotal: subtotal };
}

async function createAccount() {
  const { sessionToken } = await backend.newUser(login.username, login.password);
  const headers = {
    'content-type': 'application/json',
    'x-parse-application-id': 'fennimar-local',
    'x-parse-session-token': sessionToken,
  };
  const parse = async (method, path, body) => {
    const reply = await fetch(`${url}/parse/${path}`, {
      method,
      headers,
      body: body && JSON.stringify(body),
    });
    const answer = await reply.json();
    const refused = reply.ok ? [answer].flat().find(one => one.error) : answer;
    if (refused) throw new Error(`${path}: ${JSON.stringify(refused)}`);
    return answer;
  };

  const { clients, items, documents, messages, settings } = generateData({
    clients: 300,
    items: 40,
    documents: 400,
    now: new Date(),
  });
  const messagesSent = messages.map(({ status, ...message }) => ({
    ...message,
    status: { ...status, eventTime: status.eventTime.getTime() },
  }));
  const classes = {
    Setting: settings,
    Client: clients,
    Item: items,
    Invoice: documents,
    Msg: messagesSent,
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
