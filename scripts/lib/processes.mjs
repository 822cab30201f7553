import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { stripVTControlCharacters } from 'node:util';

export const root = path.resolve(fileURLToPath(import.meta.url), '../../..');

const windows = process.platform === 'win32';

/** The Node that the project brings along; the one that started this may be older. */
export function projectNode() {
  const own = path.join(root, 'node_modules/node/bin', windows ? 'node.exe' : 'node');
  return existsSync(own) ? own : process.execPath;
}

/** A clean environment for tools: the project's programs first, nothing sent to their makers. */
export const toolEnv = (more = {}) => ({
  ...process.env,
  PATH: [path.dirname(projectNode()), path.join(root, 'node_modules/.bin'), process.env.PATH].join(
    path.delimiter,
  ),
  EXPO_NO_TELEMETRY: '1',
  ...more,
});

const running = new Set();
function stopAll() {
  for (const child of running) child.kill();
}
process.on('exit', stopAll);
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(130));

export function start(command, args, options = {}) {
  const child = spawn(command, args, { cwd: root, env: toolEnv(), ...options });
  running.add(child);
  child.once('close', () => running.delete(child));
  return child;
}

/** Runs a program to its end and answers with its exit code and all that it wrote. */
export function run(command, args, options = {}) {
  return new Promise(resolve => {
    const child = start(command, args, { stdio: ['ignore', 'pipe', 'pipe'], ...options });
    let output = '';
    const keep = text => {
      output += text;
    };
    child.stdout?.on('data', keep);
    child.stderr?.on('data', keep);
    child.once('error', error => resolve({ code: 1, output: `${output}${error.message}\n` }));
    const finish = code => resolve({ code: code ?? 1, output: stripVTControlCharacters(output) });
    child.once('close', finish);
    // A process that it left behind may hold its output open for ever.
    child.once('exit', code => setTimeout(finish, 5000, code));
  });
}

/** The entry of a package's program, to be run by the project's own Node. */
export const tool = name => {
  const entries = {
    biome: '@biomejs/biome/bin/biome',
    expo: 'expo/bin/cli',
    jest: 'jest/bin/jest.js',
    oxlint: 'oxlint/bin/oxlint',
    playwright: '@playwright/test/cli.js',
    tsc: 'typescript/bin/tsc',
    vite: 'vite/bin/vite.js',
    vitest: 'vitest/vitest.mjs',
  };
  return path.join(root, 'node_modules', entries[name]);
};

/** Every tool ends in minutes; one that hangs must fail a run, not stop it. */
const longestRun = { timeout: 20 * 60_000, killSignal: 'SIGKILL' };

export const runTool = (name, args, env = {}) =>
  run(projectNode(), [tool(name), ...args], { env: toolEnv(env), ...longestRun });

export const freePort = () =>
  new Promise((resolve, reject) => {
    const server = createServer();
    server.once('error', reject);
    server.listen(0, '127.0.0.1', () => {
      const { port } = server.address();
      server.close(() => resolve(port));
    });
  });

const answersAt = (host, port) =>
  new Promise(resolve => {
    const socket = connect({ host, port });
    const tell = answer => {
      socket.destroy();
      resolve(answer);
    };
    socket.once('connect', () => tell(true)).once('error', () => tell(false));
  });

/** Whether a program answers there. Two can share a port's number, one at each address of "localhost". */
export const isTaken = async port =>
  (await answersAt('127.0.0.1', port)) || (await answersAt('::1', port));
