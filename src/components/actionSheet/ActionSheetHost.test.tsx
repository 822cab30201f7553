import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it } from 'vitest';
import { showActionSheet } from './actionSheet';
import { ActionSheetHost } from './ActionSheetHost';

it('can be answered by keyboard alone: arrows walk, letters find, Escape cancels', async () => {
  const user = userEvent.setup();
  const sheet = { options: ['Cash', 'Check', 'Credit card', 'Cancel'], cancelButtonIndex: 3 };
  render(<ActionSheetHost />);

  const first = showActionSheet(sheet);
  const second = showActionSheet(sheet);
  await screen.findByText('Cash');
  await user.keyboard('{ArrowDown}{ArrowDown}{ArrowUp}');
  expect(document.activeElement?.textContent).toBe('Check');
  await user.keyboard('cre');
  expect(document.activeElement?.textContent).toBe('Credit card');
  await user.keyboard('{Enter}');
  expect(await first).toBe(2);

  await user.keyboard('{Escape}');
  expect(await second).toBe(3);
});
