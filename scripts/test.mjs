// Runs everything and ends with one line that adds up what the runners themselves counted.
//   npm test                       all
//   npm run check                  types, lint and format
//   npm run test:e2e -- clients    the browser tests whose file names hold "clients"
//   npm run test:phone -- offline  the same for the tests of the phones' app
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { stripVTControlCharacters } from 'node:util';
import { needChromium, provideChromium } from './lib/chromium.mjs';
import { exportWeb } from './lib/exportWeb.mjs';
import { installMissing } from './lib/install.mjs';
import { freePort, projectNode, root, run, runTool } from './lib/processes.mjs';

const [slice, ...filters] = process.argv.slice(2);
const startedAt = Date.now();
await installMissing();

// The one that npm installs for the project is newer, but doesn't exist for every computer.
const [major, minor] = process.versions.node.split('.').map(Number);
if (projectNode() === process.execPath && (major < 22 || (major === 22 && minor < 16))) {
  console.error('On this computer the tests need Node 22.16 or later.');
  process.exit(1);
}

const work = mkdtempSync(path.join(tmpdir(), 'fennimar-test-'));
process.on('exit', () => rmSync(work, { recursive: true, force: true }));

const total = { passed: 0, failed: 0 };
/** Named at the end: a fault of the app or the test that shows now and then. */
const unsteady = [];

function report(name, { passed, failed }, output) {
  total.passed += passed;
  total.failed += failed;
  const seconds = Math.round((Date.now() - startedAt) / 1000);
  console.log(
    `${failed ? '✗' : '✓'} ${name}: ${passed} passed, ${failed} failed (at ${seconds} s)`,
  );
  if (failed) console.log(output.trimEnd());
}

/** A check without a count of its own is one test. */
async function check(name, job) {
  const { code, output } = await job;
  report(name, code === 0 ? { passed: 1, failed: 0 } : { passed: 0, failed: 1 }, output);
  return code === 0;
}

/** A runner's own figures. No report, no tests or a bad exit without a failed test: a failure. */
function count({ code, output }, reportFile, read) {
  let counted = { passed: 0, failed: 0 };
  try {
    counted = read(JSON.parse(readFileSync(reportFile, 'utf8')));
  } catch {
    output += '\nThe runner left no report.';
  }
  const broken = counted.passed + counted.failed === 0 || (code !== 0 && counted.failed === 0);
  return [broken ? { ...counted, failed: 1 } : counted, output];
}

/** What went wrong, without the rows of dots around it. */
const failuresOf = ({ testResults }) =>
  testResults
    .filter(suite => suite.status === 'failed')
    .flatMap(suite => {
      const failed = suite.assertionResults.filter(({ status }) => status === 'failed');
      const texts = failed.map(one => `${one.fullName}\n${one.failureMessages.join('\n')}`);
      return [path.relative(root, suite.name), ...(texts.length > 0 ? texts : [suite.message]), ''];
    })
    .join('\n');

async function unitTests() {
  // Some of them print, which a browser does.
  await chromiumProvided;
  const file = path.join(work, 'vitest.json');
  // The bundler works at the same time and needs its share of the processors.
  const options = [
    '--maxWorkers=50%',
    '--reporter=dot',
    '--reporter=json',
    `--outputFile.json=${file}`,
  ];
  const result = await runTool('vitest', ['run', ...options], { CI: '1' });
  const [counted, output] = count(result, file, json => ({
    details: failuresOf(json),
    passed: json.numPassedTests,
    // A file that can't even be loaded holds no failed test.
    failed:
      json.numFailedTests +
      json.testResults.filter(
        suite =>
          suite.status === 'failed' && !suite.assertionResults.some(one => one.status === 'failed'),
      ).length,
  }));
  report('unit and integration tests', counted, counted.details || output);
}

/** The browser tests that passed only at their second try, with what went wrong at the first. */
const secondTries = ({ suites = [], specs = [] }) => [
  ...specs
    .filter(({ tests }) => tests.some(({ status }) => status === 'flaky'))
    .map(
      ({ file, line, title, tests }) =>
        `e2e/${file}:${line} ${title}\n${tests[0].results[0].error?.message ?? ''}`,
    ),
  ...suites.flatMap(secondTries),
];

async function browserTests() {
  const [webPort, backendPort] = [await freePort(), await freePort()];
  const webFolder = path.join(work, 'web');
  const exported = await check(
    'web export',
    exportWeb(webFolder, {
      EXPO_PUBLIC_LOCAL_BACKEND_URL: `http://127.0.0.1:${backendPort}`,
    }),
  );
  await chromiumProvided;
  let chromium;
  try {
    if (!exported) throw new Error('There is no web export.');
    chromium = needChromium();
  } catch (error) {
    return report('browser tests', { passed: 0, failed: 1 }, error.message);
  }
  const file = path.join(work, 'playwright.json');
  const result = await runTool('playwright', ['test', '--reporter=line,json', ...filters], {
    CHROMIUM: chromium,
    PLAYWRIGHT_JSON_OUTPUT_NAME: file,
    FENNIMAR_E2E_WEB: webFolder,
    FENNIMAR_E2E_WEB_PORT: `${webPort}`,
    FENNIMAR_E2E_BACKEND_PORT: `${backendPort}`,
  });
  const [counted, output] = count(result, file, json => {
    const { stats, errors } = json;
    unsteady.push(...secondTries(json));
    return {
      passed: stats.expected + stats.flaky,
      failed: stats.unexpected + (stats.unexpected === 0 ? errors.length : 0),
    };
  });
  return report('browser tests', counted, output);
}

/** Every order of a few steps of the sync. */
const syncOrders = () =>
  check(
    'all orders of sync steps',
    run(projectNode(), ['scripts/syncOrders/run.mjs', '--depth', '4']),
  );

async function phoneExports() {
  const folder = path.join(work, 'phones');
  const platforms = ['android', 'ios'];
  const result = await runTool(
    'expo',
    ['export', ...platforms.flatMap(name => ['--platform', name]), '--output-dir', folder],
    { CI: '1', EXPO_OFFLINE: '1' },
  );
  for (const platform of platforms) {
    const bundled = existsSync(path.join(folder, '_expo/static/js', platform));
    await check(`${platform} export`, { ...result, code: bundled ? result.code : 1 });
  }
}

/** The phones' own code, with stand-ins only for what Kotlin and Swift do. */
async function phoneTests() {
  const file = path.join(work, 'phones.json');
  const options = ['--json', `--outputFile=${file}`, '--silent', ...filters];
  const result = await runTool('jest', ['-c', 'phone-tests/jest.config.js', ...options]);
  const [counted, output] = count(result, file, json => ({
    details: json.testResults
      .filter(({ status }) => status === 'failed')
      .map(({ name, message }) => `${path.relative(root, name)}\n${message}`)
      .join('\n'),
    passed: json.numPassedTests,
    failed: json.numFailedTests + json.numRuntimeErrorTestSuites,
  }));
  report('phone tests', counted, counted.details || output);
}

const staticChecks = async () => {
  await check('types', runTool('tsc', ['--noEmit', '--pretty', 'false']));
  await check('types of phone tests', runTool('tsc', ['--noEmit', '-p', 'phone-tests']));
  await check('lint', runTool('oxlint', ['--deny-warnings']));
  await check(
    'promises that nobody waits for',
    runTool('oxlint', ['--type-aware', '-c', 'oxlint.promises.json']),
  );
  await check('format', runTool('biome', ['format', '--max-diagnostics=20']));
};

const needsBrowser = !['check', 'phone'].includes(slice);
const chromiumProvided = needsBrowser ? provideChromium() : undefined;

if (slice === 'check') await staticChecks();
else if (slice === 'e2e') await browserTests();
else if (slice === 'phone') await phoneTests();
else {
  // Bundling and tests side by side; both use several processors on their own.
  await Promise.all([
    staticChecks().then(syncOrders).then(unitTests).then(phoneTests),
    browserTests().then(phoneExports),
  ]);
}

for (const test of unsteady) {
  console.log(`Passed only at the second try: ${stripVTControlCharacters(test)}\n`);
}
console.log(`${total.passed} passed, ${total.failed} failed`);
process.exitCode = total.failed > 0 || total.passed === 0 ? 1 : 0;
