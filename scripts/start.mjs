// Starts the local backend and the app in the browser.
//   npm start                    the app at http://localhost:8081
//   npm start -- --demo          with a demonstration account, whose login is printed
//   npm start -- --phone         for phones in the same network too
import { networkInterfaces } from 'node:os';
import path from 'node:path';
import { installMissing } from './lib/install.mjs';
import { isTaken, projectNode, root, run, start, tool, toolEnv } from './lib/processes.mjs';

const options = process.argv.slice(2);

await installMissing();

const isBackend = port =>
  fetch(`http://127.0.0.1:${port}/_test/ready`, { signal: AbortSignal.timeout(5000) })
    .then(reply => reply.json())
    .then(
      ({ ready }) => ready === true,
      () => false,
    );

// Programs of other projects may have the usual ports: their pages must never be taken for the app.
let backendPort = Number(process.env.FENNIMAR_BACKEND_PORT ?? 4400);
let isBackendRunning = false;
while (!isBackendRunning && (await isTaken(backendPort))) {
  isBackendRunning = await isBackend(backendPort);
  if (!isBackendRunning) backendPort += 1;
}
let webPort = Number(process.env.FENNIMAR_WEB_PORT ?? 8081);
while (await isTaken(webPort)) webPort += 1;

const forPhones = options.includes('--phone');
const ownAddress = Object.values(networkInterfaces())
  .flat()
  .find(({ family, internal }) => family === 'IPv4' && !internal)?.address;
const host = forPhones && ownAddress ? ownAddress : '127.0.0.1';
const backendUrl = `http://${host}:${backendPort}`;
const localUrl = `http://127.0.0.1:${backendPort}`;
const webUrl = `http://localhost:${webPort}`;

async function startBackend() {
  if (isBackendRunning) {
    console.log(`Using the local backend that runs at ${localUrl}`);
    return;
  }
  const backend = start(projectNode(), [path.join(root, 'local-backend/server.mjs')], {
    env: toolEnv({
      FENNIMAR_BACKEND_PORT: `${backendPort}`,
      FENNIMAR_BACKEND_HOST: forPhones ? '0.0.0.0' : '127.0.0.1',
      FENNIMAR_BACKEND_ORIGINS: forPhones ? `http://${host}:${webPort}` : '',
      // What you enter stays until you delete this folder.
      FENNIMAR_BACKEND_FOLDER: process.env.FENNIMAR_BACKEND_FOLDER ?? path.join(root, '.data'),
    }),
    stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
  });
  await new Promise((resolve, reject) => {
    backend.once('message', resolve);
    backend.once('exit', reject);
  });
  backend.once('exit', () => process.exit(1));
}

function openBrowser(url) {
  const hasDisplay =
    process.platform !== 'linux' || process.env.DISPLAY || process.env.WAYLAND_DISPLAY;
  if (!hasDisplay || process.env.BROWSER === 'none') return;
  const openers = { darwin: ['open', url], win32: ['cmd', '/c', 'start', url] };
  const [command, ...args] = openers[process.platform] ?? ['xdg-open', url];
  void run(command, args);
}

try {
  await startBackend();
} catch {
  console.error('\nThe local backend could not start; its last lines stand above.');
  process.exit(1);
}

if (options.includes('--demo')) {
  const { code, output } = await run(projectNode(), [
    '--disable-warning=MODULE_TYPELESS_PACKAGE_JSON',
    path.join(root, 'scripts/demoAccount.mjs'),
    localUrl,
  ]);
  console.log(output);
  if (code !== 0) process.exit(code);
}

// The bundler hands out all sources, and the settings in `.env`: to this computer alone, unless phones need it.
const reach = forPhones ? '--lan' : '--localhost';
const bundler = start(projectNode(), [tool('expo'), 'start', reach, '--port', `${webPort}`], {
  // With CI set the bundler wouldn't notice edits.
  env: toolEnv({ EXPO_PUBLIC_LOCAL_BACKEND_URL: backendUrl, CI: undefined }),
  stdio: 'inherit',
});
bundler.once('exit', code => process.exit(code ?? 0));

const isReady = () =>
  fetch(`${webUrl}/status`).then(
    reply => reply.ok,
    () => false,
  );
while (!(await isReady())) await new Promise(resolve => setTimeout(resolve, 300));
console.log(`\n  Fennimar runs at ${webUrl}\n`);
openBrowser(webUrl);
