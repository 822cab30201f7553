import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import path from 'node:path';
import { run } from './processes.mjs';

// The one without windows needs a third of the processor time.
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];
const elsewhere = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(path.delimiter);
  return [
    ...folders.flatMap(folder => names.map(name => path.join(folder, name))),
    ...elsewhere,
  ].find(existsSync);
}

/** The same, for what can't go on without. */
export function needChromium() {
  const found = findChromium();
  if (found) return found;
  throw new Error(
    'This needs Chromium or Chrome: install it, or set CHROMIUM to the path of its program.',
  );
}

/** Has the system's package manager install Chromium where there is none and we may. */
export async function provideChromium() {
  if (findChromium()) return;
  const mayInstall = process.getuid?.() === 0 && spawnSync('apt-get', ['--version']).status === 0;
  if (mayInstall) {
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    await run('apt-get', ['update'], { env });
    await run('apt-get', ['install', '-y', '--no-install-recommends', 'chromium'], { env });
  }
}
