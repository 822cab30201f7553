// Starts the local backend and the app in the browser.
//   npm start                    the app at http://localhost:8081
//   npm start -- --demo          with a demonstration account, whose login is printed
//   npm start -- --phone         for phones in the same network too
import { networkInterfaces } from 'node:os';
import path from 'node:path';
import { installMissing } from './lib/install.mjs';
import { projectNode, root, run, start, tool, toolEnv } from './lib/processes.mjs';

const options = process.argv.slice(2);
const backendPort = process.env.FENNIMAR_BACKEND_PORT ?? '4400';
const webPort = process.env.FENNIMAR_WEB_PORT ?? '8081';

await installMissing();

const forPhones = options.includes('--phone');
const ownAddress = Object.values(networkInterfaces())
  .flat()
  .find(({ family, internal }) => family === 'IPv4' && !internal)?.address;
const host = forPhones && ownAddress ? ownAddress : '127.0.0.1';
const backendUrl = `http://${host}:${backendPort}`;
const localUrl = `http://127.0.0.1:${backendPort}`;
const webUrl = `http://localhost:${webPort}`;

const answers = url =>
  fetch(url).then(
    reply => reply.ok,
    () => false,
  );

async function startBackend() {
  if (await answers(`${localUrl}/_test/ready`)) {
    console.log(`Using the local backend that runs at ${localUrl}`);
    return;
  }
  const backend = start(projectNode(), [path.join(root, 'local-backend/server.mjs')], {
    env: toolEnv({
      FENNIMAR_BACKEND_PORT: backendPort,
      FENNIMAR_BACKEND_HOST: forPhones ? '0.0.0.0' : '127.0.0.1',
      FENNIMAR_BACKEND_ORIGINS: forPhones ? `http://${host}:${webPort}` : '',
      // What you enter stays until you delete this folder.
      FENNIMAR_BACKEND_FOLDER: process.env.FENNIMAR_BACKEND_FOLDER ?? path.join(root, '.data'),
    }),
    stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
  });
  await new Promise((resolve, reject) => {
    backend.once('message', resolve);
    backend.once('exit', code => reject(new Error(`The local backend ended with code ${code}`)));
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
} catch (error) {
  console.error(`${error.message}. Is port ${backendPort} taken? Set FENNIMAR_BACKEND_PORT.`);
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
const bundler = start(projectNode(), [tool('expo'), 'start', reach, '--port', webPort], {
  // With CI set the bundler wouldn't notice edits.
  env: toolEnv({ EXPO_PUBLIC_LOCAL_BACKEND_URL: backendUrl, CI: undefined }),
  stdio: 'inherit',
});
bundler.once('exit', code => process.exit(code ?? 0));

while (!(await answers(`${webUrl}/status`))) await new Promise(resolve => setTimeout(resolve, 300));
console.log(`\n  Fennimar runs at ${webUrl}\n`);
openBrowser(webUrl);
