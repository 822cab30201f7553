import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { root, run } from './processes.mjs';

const readPackages = file => {
  try {
    return JSON.parse(readFileSync(file, 'utf8')).packages;
  } catch {
    return undefined;
  }
};

/** Whether the packages that the lock file asks for are there in their versions, and no others that libraries would use. */
function isComplete(folder) {
  const wanted = readPackages(path.join(folder, 'package-lock.json')) ?? {};
  const present = readPackages(path.join(folder, 'node_modules/.package-lock.json'));
  if (!present || Object.keys(present).some(name => !(name in wanted))) return false;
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
export async function installMissing() {
  const incomplete = [root, path.join(root, 'local-backend')].filter(folder => !isComplete(folder));
  if (incomplete.length === 0) return;
  console.log('Installing packages, which takes a few minutes the first time …');
  const results = await Promise.all(
    incomplete.map(folder => {
      const isNew = !existsSync(path.join(folder, 'node_modules'));
      return run('npm', [isNew ? 'ci' : 'install', '--no-audit', '--no-fund', '--loglevel=error'], {
        cwd: folder,
        env: process.env,
        shell: process.platform === 'win32',
      });
    }),
  );
  const failed = results.find(({ code }) => code !== 0);
  if (!failed) return;
  console.error(`${failed.output}\nnpm could not install the packages; its message stands above.`);
  process.exit(1);
}
