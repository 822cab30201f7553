import { render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it } from 'vitest';
import { ModalManager, ModalManagerContextProvider } from './ModalManager';

const dialogs = (...types: string[]) => (
  <ModalManagerContextProvider>
    {types.map(type => (
      <ModalManager key={type} modalType={type}>
        <Text>{type}</Text>
      </ModalManager>
    ))}
  </ModalManagerContextProvider>
);
const shown = () => ['Rating', 'Sync', 'More'].filter(type => screen.queryByText(type));

it('shows one dialog at a time: the last of those that come together, then whoever waited', () => {
  const { rerender } = render(dialogs('Rating', 'Sync'));
  expect(shown()).toEqual(['Sync']);
  rerender(dialogs('Rating', 'Sync', 'More'));
  expect(shown()).toEqual(['Sync']);
  rerender(dialogs('Rating'));
  expect(shown()).toEqual(['Rating']);
  // It shows without holding the slot, so the next one hides it.
  rerender(dialogs('Rating', 'More'));
  expect(shown()).toEqual(['More']);
  rerender(dialogs());
  expect(shown()).toEqual([]);
});

it('always shows a dialog outside the host', () => {
  render(
    <ModalManager modalType="More">
      <Text>More</Text>
    </ModalManager>,
  );
  expect(shown()).toEqual(['More']);
});
