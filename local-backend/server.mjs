// The backend that the app talks to in development and tests: the object store, the API, the
// payment services and the feature flags, in one process with an embedded database.
//
// A new area adds a file to routes/ (and cloud/): both folders are loaded whole. See README.md.
import { randomUUID } from 'node:crypto';
import path from 'node:path';
import cors from 'cors';
import express from 'express';
import { developerOnly, ownHostsOnly, ownPages } from './lib/callers.mjs';
import { compress } from './lib/compress.mjs';
import { createContext } from './lib/context.mjs';
import { openDatabase } from './lib/database.mjs';
import { loadAreas, startParseServer } from './lib/parseServer.mjs';
import { createTestSwitches } from './lib/testSwitches.mjs';

const settings = {
  port: Number(process.env.FENNIMAR_BACKEND_PORT ?? 4400),
  // A phone reaches this computer by its address in the network: set 0.0.0.0 for it.
  host: process.env.FENNIMAR_BACKEND_HOST ?? '127.0.0.1',
  // Where the data stays between two starts; without one it lives in memory.
  folder: process.env.FENNIMAR_BACKEND_FOLDER && path.resolve(process.env.FENNIMAR_BACKEND_FOLDER),
  appId: process.env.FENNIMAR_BACKEND_APP_ID ?? 'fennimar-local',
};

// Started by a test run: don't outlive it, not even when it ends while this is still starting.
const giveUp = () => process.exit(1);
process.once('disconnect', giveUp);

const app = express().disable('x-powered-by');

const context = createContext();
const switches = createTestSwitches();
const database = await openDatabase(settings.folder && path.join(settings.folder, 'database'));
const parse = await startParseServer({
  databaseURI: database.uri,
  port: settings.port,
  appId: settings.appId,
  masterKey: randomUUID(),
  context,
});
await database.keepImage();

const pages = ownPages((process.env.FENNIMAR_BACKEND_ORIGINS ?? '').split(',').filter(Boolean));

const json = express.json({ limit: '5mb', strict: false });
const api = express.Router().use(json);
const test = express.Router().use(express.json({ limit: '5mb' }));

app.use(ownHostsOnly(settings.host));
app.use(['/_test', '/mailbox'], developerOnly(pages));
app.use(compress);
app.use(switches.applyRules);
app.use('/parse', parse.app);
app.use(cors({ origin: pages }));
app.use('/_test', test);
app.use('/api/v3/app', api);

test.get('/ready', (_req, res) => res.json({ ready: true }));
test.get('/mailbox', (_req, res) => res.json(context.mailbox));
test.post('/rules', (req, res) => {
  for (const rule of [req.body].flat()) switches.add(rule);
  res.json({});
});
test.post('/reset', async (_req, res) => {
  switches.clear();
  await parse.clear();
  await context.reset();
  res.json({});
});

for (const addRoutes of await loadAreas('routes')) {
  addRoutes({ app, api, test, json, context, settings });
}

app.use((req, res) => res.status(404).json({ error: `Nothing at ${req.method} ${req.path}` }));
app.use((error, _req, res, _next) => {
  const status = error.status ?? 500;
  if (status >= 500) console.error(error);
  res.status(status).json({ error: status >= 500 ? 'Internal error' : error.message });
});

// Only now, so that nobody meets a half-started backend.
const server = app.listen(settings.port, settings.host);
// A busy computer answers late: a connection that closes just when it is used again fails a request for nothing.
server.keepAliveTimeout = 60_000;
await new Promise((resolve, reject) => server.once('listening', resolve).once('error', reject));
const { port } = server.address();
const url = `http://127.0.0.1:${port}`;
console.log(`Local backend ready at ${url}`);
// Nobody waits any more when the test run that started this has ended.
if (process.connected) process.send({ ready: true, url });

let stopping = false;
async function stop() {
  if (stopping) return;
  stopping = true;
  // Nothing that hangs may keep a process that nobody uses.
  setTimeout(giveUp, 5000).unref();
  server.close();
  server.closeAllConnections();
  await parse.stop();
  await database.close();
  process.exit(0);
}
process.on('SIGINT', stop);
process.on('SIGTERM', stop);
process.off('disconnect', giveUp).on('disconnect', stop);
