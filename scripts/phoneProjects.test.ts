import {
  cpSync,
  existsSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { projectNode, root, run, tool, toolEnv } from './lib/processes.mjs';

const folder = mkdtempSync(path.join(tmpdir(), 'phone-projects-'));
afterAll(() => rmSync(folder, { recursive: true, force: true }));

const read = (file: string) => readFileSync(path.join(folder, file), 'utf8');

/** The native projects as somebody gets them who builds the app, made beside this one. */
beforeAll(async () => {
  for (const file of ['app.json', 'app.config.js', 'package.json'])
    cpSync(path.join(root, file), path.join(folder, file));
  for (const name of ['node_modules', 'src'])
    symlinkSync(path.join(root, name), path.join(folder, name), 'junction');
  writeFileSync(path.join(folder, 'google-services.json'), '{}');
  const template = path.join(root, 'node_modules/expo/template.tgz');
  const { code, output } = await run(
    projectNode(),
    [tool('expo'), 'prebuild', '--no-install', '--template', template],
    { cwd: folder, env: toolEnv({ CI: '1', EXPO_OFFLINE: '1', EXPO_NO_GIT_STATUS: '1' }) },
  );
  if (code !== 0) throw new Error(output);
}, 300_000);

it('asks iPhone owners for what the app uses only, and says why in their language', () => {
  const asked = [
    'NSCameraUsageDescription',
    'NSContactsUsageDescription',
    'NSPhotoLibraryAddUsageDescription',
    'NSPhotoLibraryUsageDescription',
    'NSUserTrackingUsageDescription',
  ];
  const info = read('ios/Fennimar/Info.plist');
  expect(info.match(/NS\w+UsageDescription/g)?.toSorted()).toEqual(asked);
  // The libraries' own words.
  expect(info).not.toMatch(/Allow (\$|this app)/);
  const languages = readdirSync(path.join(folder, 'ios/Fennimar/Supporting')).filter(name =>
    name.endsWith('.lproj'),
  );
  expect(languages).toHaveLength(25);
  const texts = languages.map(name => read(`ios/Fennimar/Supporting/${name}/InfoPlist.strings`));
  for (const text of texts) for (const name of asked) expect(text).toContain(name);
  expect(new Set(texts).size).toBe(languages.length);
});

it('asks Android owners for no more than it uses', () => {
  const manifest = read('android/app/src/main/AndroidManifest.xml');
  const asked = [...manifest.matchAll(/<uses-permission [^>]*permission\.(\w+)"([^>]*)/g)]
    .filter(([, , rest]) => !rest?.includes('remove'))
    .map(([, name]) => name);
  expect(asked.toSorted()).toEqual([
    'AD_ID',
    'INTERNET',
    'READ_CONTACTS',
    'READ_EXTERNAL_STORAGE',
    'VIBRATE',
    'WRITE_EXTERNAL_STORAGE',
  ]);
  // Libraries bring these along.
  for (const name of ['RECORD_AUDIO', 'SYSTEM_ALERT_WINDOW', 'WRITE_CONTACTS'])
    expect(manifest).toMatch(new RegExp(`${name}" tools:node="remove"`));
});

it('lets the backend wake the app, and shows a picture for the status bar', () => {
  expect(read('ios/Fennimar/Info.plist')).toContain('<string>remote-notification</string>');
  expect(read('ios/Fennimar/Fennimar.entitlements')).toContain('aps-environment');
  const picture = /default_notification_icon" android:resource="@(\w+)\/(\w+)"/;
  const manifest = read('android/app/src/main/AndroidManifest.xml');
  const [, kind, name] = manifest.match(picture) ?? [];
  expect(existsSync(path.join(folder, `android/app/src/main/res/${kind}-hdpi/${name}.png`))).toBe(
    true,
  );
  expect(read('android/app/build.gradle')).toContain("'com.google.gms.google-services'");
  expect(existsSync(path.join(folder, 'android/app/google-services.json'))).toBe(true);
});

it('can be uploaded to the stores again and again', () => {
  const info = read('ios/Fennimar/Info.plist');
  const numbers = [
    read('android/app/build.gradle').match(/versionCode (\d+)/)?.[1],
    info.match(/CFBundleVersion<\/key>\s*<string>(\d+)</)?.[1],
  ].map(Number);
  const now = Date.now() / 60_000;
  for (const number of numbers) {
    expect(number).toBeGreaterThan(now - 10);
    // Google's store takes none above this.
    expect(number).toBeLessThan(2_100_000_000);
  }
  expect(info).toMatch(/ITSAppUsesNonExemptEncryption<\/key>\s*<false\/>/);
  expect(read('ios/Fennimar/PrivacyInfo.xcprivacy')).toContain('DataTypeContacts<');
});

it('keeps its screens as they are on phones whose language runs from right to left', () => {
  expect(read('android/app/src/main/AndroidManifest.xml')).toContain('android:supportsRtl="false"');
  expect(read('ios/Fennimar/Info.plist')).toMatch(/supportsRTL<\/key>\s*<false\/>/);
});

it('starts with the app’s own icon and picture', () => {
  const resources = 'android/app/src/main/res';
  expect(read(`${resources}/mipmap-anydpi-v26/ic_launcher.xml`)).toContain('monochrome');
  expect(read(`${resources}/values/colors.xml`)).toMatch(/splashscreen_background">#f4511e/i);
  expect(read('ios/Fennimar/SplashScreen.storyboard')).toContain('SplashScreenLogo');
});
