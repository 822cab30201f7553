/*
 * Checks that a text field hears of its focus again after an alert has closed, with the browser's
 * return of focus imitated by a mock.
 */
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { TextInput } from '../text/TextInput';
import { AlertHost } from './AlertHost';
import { showAlert } from './alertQueue';

it('tells a field that it has the focus again once the alert over it has closed', async () => {
  // Browsers give it back by themselves.
  vi.spyOn(HTMLDialogElement.prototype, 'close').mockImplementation(() =>
    screen.getByRole('textbox', { hidden: true }).focus(),
  );
  const onFocus = vi.fn();
  render(
    <>
      <TextInput onFocus={onFocus} />
      <AlertHost />
    </>,
  );
  act(() => screen.getByRole('textbox').focus());
  act(() => showAlert({ title: 'Refused' }));
  // An alert asked without buttons gets an OK button, which takes the focus from the field.
  expect(document.activeElement?.textContent).toBe('OK');

  await userEvent.click(screen.getByText('OK'));
  // The first call comes from focusing the field above, the second from the `focusin` event that
  // the dialog layer sends after closing.
  expect(onFocus).toHaveBeenCalledTimes(2);
});
