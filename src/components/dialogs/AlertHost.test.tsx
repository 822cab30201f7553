/*
 * Walks two alerts through the queue and the host, one asked before the host is mounted and one
 * while the first is still showing.
 */
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { AlertHost } from './AlertHost';
import { showAlert } from './alertQueue';

it('shows waiting alerts one after another, and closes only what may be dismissed', async () => {
  const user = userEvent.setup();
  const [onPress, onDismiss] = [vi.fn(), vi.fn()];
  // Asked before anything is there to show it.
  showAlert({ title: 'First', buttons: [{ text: 'Discard', style: 'destructive', onPress }] });
  render(<AlertHost />);
  // The queue tells its listeners outside of React's own events, so `act` is needed to have the
  // update drawn.
  act(() => showAlert({ title: 'Second', isDismissable: true, onDismiss }));

  expect(screen.getByRole('alertdialog', { name: 'First' })).toBeTruthy();
  await user.keyboard('{Escape}');
  // The first alert isn't dismissable, so Escape neither answers it nor brings up the second.
  expect(onPress).not.toHaveBeenCalled();
  expect(screen.queryByText('Second')).toBeNull();

  await user.click(screen.getByText('Discard'));
  expect(onPress).toHaveBeenCalledOnce();
  expect(screen.getByRole('alertdialog', { name: 'Second' })).toBeTruthy();
  await user.keyboard('{Escape}');
  // A close without a button goes to `onDismiss`, and the emptied queue leaves no dialog behind.
  expect(onDismiss).toHaveBeenCalledOnce();
  expect(screen.queryByRole('alertdialog')).toBeNull();
});
