import { afterEach, expect, it, vi } from 'vitest';
import { crashReports } from '../platform/crashReports';
import { createNativeError, parseStack, setErrorHandler } from './nativeErrors';

afterEach(() => crashReports.disconnect());

it('reads the frames of every engine', () => {
  const stack = [
    'Error: broken',
    '    at save (http://host/index.bundle?platform=android:12:34)',
    '    at anonymous (address at index.android.bundle:1:2345)',
    'render@file:///app/main.js:5:6',
    '    at native',
  ].join('\n');
  vi.spyOn(console, 'log').mockImplementation(() => undefined);
  const { frames } = createNativeError(new Error('broken'), [...parseStack(stack), {}]);
  expect(frames.map(({ fn, file }) => `${fn} ${file}`)).toEqual([
    'save http://host/index.bundle:12:34',
    'anonymous index.android.bundle:1:2345',
    'render file:///app/main.js:5:6',
    '<unknown> <unknown>:0:0',
  ]);
});

it('turns only fatal errors into native crashes, and loses none when that fails', async () => {
  let handler: (error: unknown, isFatal?: boolean) => unknown = () => undefined;
  const usual = vi.fn();
  vi.stubGlobal('ErrorUtils', {
    getGlobalHandler: () => usual,
    setGlobalHandler: (next: typeof handler) => {
      handler = next;
    },
  });
  setErrorHandler();
  const throwError = vi.fn(async () => undefined);
  crashReports.connect({ ...crashReports.current, throwError });

  await handler(new Error('small'), false);
  expect(usual).toHaveBeenCalledTimes(1);
  await handler(new Error('fatal'), true);
  expect(throwError).toHaveBeenCalledTimes(1);
  expect(usual).toHaveBeenCalledTimes(1);
  crashReports.disconnect();
  await handler(new Error('fatal'), true);
  expect(usual).toHaveBeenCalledTimes(2);
});
