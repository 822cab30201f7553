import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import { contentPolicy, settingsOfBuild } from './contentPolicy.mjs';
import { runTool } from './processes.mjs';

/** What browsers needn't keep: what the app never asks for, and the lists that only somebody new searches. */
const isBesideTheApp = name =>
  /\.map$|^(metadata\.json|offlineWorker\.js)$|\/industries-[^/]+$/.test(name);

const filesIn = folder =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter(entry => entry.isFile())
    .map(({ parentPath, path: parent, name }) =>
      path.relative(folder, path.join(parentPath ?? parent, name)),
    )
    .map(name => name.replaceAll(path.sep, '/'))
    .filter(name => !isBesideTheApp(name))
    .sort();

/** Says first which addresses the page may use. */
async function fillHead(folder, env) {
  const index = path.join(folder, 'index.html');
  const policy = contentPolicy(await settingsOfBuild(env));
  const page = readFileSync(index, 'utf8').replace(
    '<head>',
    `<head><meta http-equiv="Content-Security-Policy" content="${policy}" />`,
  );
  if (!page.includes(policy)) throw new Error('The page has no place for its content policy');
  writeFileSync(index, page);
}

/** Tells the worker in the folder which files make up this version of the app. */
function listFiles(folder) {
  const files = filesIn(folder).map(name => {
    const checksum = createHash('sha256').update(readFileSync(path.join(folder, name)));
    // Some hosts answer "/index.html" with a redirect, which can't stand for a page.
    return [name === 'index.html' ? '/' : `/${name}`, `sha256-${checksum.digest('base64')}`];
  });
  const worker = path.join(folder, 'offlineWorker.js');
  const code = readFileSync(worker, 'utf8');
  const filled = code.replace(
    'const files = {};',
    () => `const files = ${JSON.stringify(Object.fromEntries(files), null, 2)};`,
  );
  if (filled === code) throw new Error('The offline worker has no place for its files');
  writeFileSync(worker, filled);
}

/** Puts each text and program beside itself in the smallest form that browsers take, for hosts to hand out. */
export async function compressWeb(folder) {
  const names = readdirSync(folder, { recursive: true });
  const compress = async name => {
    const file = path.join(folder, name);
    writeFileSync(`${file}.br`, await promisify(brotliCompress)(readFileSync(file)));
  };
  await Promise.all(names.filter(name => /\.(html|js|wasm|webmanifest)$/.test(name)).map(compress));
}

/** Builds the browser's app into a folder, ready to be served. Answers like any other tool. */
export async function exportWeb(folder, env = {}) {
  rmSync(folder, { recursive: true, force: true });
  const result = await runTool('expo', ['export', '--platform', 'web', '--output-dir', folder], {
    CI: '1',
    EXPO_OFFLINE: '1',
    ...env,
  });
  if (result.code === 0) {
    await fillHead(folder, env);
    listFiles(folder);
  }
  return result;
}
