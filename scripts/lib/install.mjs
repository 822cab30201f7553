import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { root } from './processes.mjs';

const readPackages = file => {
  try {
    return JSON.parse(readFileSync(file, 'utf8')).packages;
  } catch {
    return undefined;
  }
};

/** Whether every package that the lock file asks for is there in that version. */
function isComplete(folder) {
  const wanted = readPackages(path.join(folder, 'package-lock.json')) ?? {};
  const present = readPackages(path.join(folder, 'node_modules/.package-lock.json'));
  if (!present) return false;
  return Object.entries(wanted).every(
    ([name, { version, optional, devOptional, peer }]) =>
      !name.startsWith('node_modules/') ||
      optional ||
      devOptional ||
      peer ||
      present[name]?.version === version,
  );
}

/** Installs what is missing: a fresh clone needs no step before `npm start` or `npm test`. */
export function installMissing() {
  for (const folder of [root, path.join(root, 'local-backend')]) {
    if (isComplete(folder)) continue;
    const name = path.relative(root, folder) || 'the app';
    console.log(`Installing the packages of ${name} …`);
    const { status } = spawnSync(
      'npm',
      ['install', '--no-audit', '--no-fund', '--no-save', '--loglevel=error'],
      { cwd: folder, stdio: 'inherit', shell: process.platform === 'win32' },
    );
    if (status !== 0) {
      console.error(`npm could not install the packages of ${name}; its message stands above.`);
      process.exit(1);
    }
  }
}
