import { beforeEach, expect, it, vi } from 'vitest';
import * as helpers from './platformHelpers';

const device = vi.hoisted(() => ({ os: 'web', version: '' as string | number, brand: '' }));
vi.mock('./deviceInfo', () => ({
  getSystemName: () => device.os,
  getPlatformVersion: () => device.version,
  getBrand: () => device.brand,
  isPad: () => false,
  isTablet: () => true,
}));

beforeEach(() => Object.assign(device, { os: 'web', version: '', brand: '' }));

const answersOf = helpers as unknown as Record<string, () => unknown>;

it.each([
  ['android', 18, { supportsPrinting: false, isAndroid4: true }],
  ['android', 19, { supportsPrinting: true }],
  ['android', 21, { isAndroid4: false, parseBatchSize: 1000 }],
  ['android', 22, { supportsWebviewHttpErrors: false }],
  ['android', 23, { supportsWebviewHttpErrors: true }],
  ['android', 25, { needsLimitedMultilineTextInput: false }],
  ['android', '26', { needsLimitedMultilineTextInput: true }],
  [
    'android',
    28,
    { needsLimitedMultilineTextInput: false, isAndroid13Above: false, isAndroidTablet: true },
  ],
  ['android', 33, { isAndroid13Above: true, supportsOpenIn: true, numericKeyboard: 'numeric' }],
  [
    'ios',
    '13.7',
    { isiOS13Below: true, isIos14: false, numericKeyboard: 'numbers-and-punctuation' },
  ],
  ['ios', '14.8', { isiOS13Below: false, isIos14: true, autocapitalizeForNumeric: 'none' }],
  ['ios', '15.0', { isIos14: false, isAndroidTablet: false, getPlatform: 'ios' }],
  [
    'web',
    '',
    { supportsOpenIn: false, supportsPrinting: true, isAndroid4: false, getPlatform: 'android' },
  ],
] as const)('on %s %s answers %o', (os, version, answers) => {
  Object.assign(device, { os, version });
  for (const [name, answer] of Object.entries(answers)) {
    expect(answersOf[name]?.(), name).toBe(answer);
  }
});
