import { afterEach, expect, it, vi } from 'vitest';
import { supportChatSdk } from '../platform/supportChatSdk';
import { type AlertRequest, showAlertSeam } from '../seams/alerts';
import { networkBlockingSeam } from '../seams/overlay';
import { showIntercom, showIntercomForUser } from './supportChat';

afterEach(() => {
  supportChatSdk.disconnect();
  vi.useRealTimers();
});

it('covers the screen until the chat opens, and never longer', async () => {
  vi.useFakeTimers();
  const alerts: AlertRequest[] = [];
  let isCovered = false;
  networkBlockingSeam.bind(isBlocking => {
    isCovered = isBlocking;
  });
  showAlertSeam.bind(alert => void alerts.push(alert));
  const presentMessageComposer = vi.fn(async () => undefined);
  supportChatSdk.connect({
    ...supportChatSdk.current,
    presentMessageComposer,
    loginUser: async () => Promise.reject(new Error('Chat is down')),
  });

  const opening = showIntercom('My logo is gone');
  await vi.advanceTimersByTimeAsync(1999);
  expect(isCovered).toBe(true);
  expect(presentMessageComposer).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  await opening;
  expect(presentMessageComposer).toHaveBeenCalledWith('My logo is gone');
  expect(isCovered).toBe(false);

  await showIntercomForUser('u');
  expect(isCovered).toBe(false);
  expect(
    alerts.map(({ title, message, buttons }) => [title, message, buttons?.map(b => b.text)]),
  ).toEqual([['Error', 'Chat is down', ['Support', 'OK']]]);
});
