import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { OnboardingTextInput, TextInput } from './TextInput';

it('never shows typed text so small that an iPhone would zoom in', () => {
  render(
    <>
      <TextInput style={{ fontSize: 13 }} />
      <OnboardingTextInput style={{ fontSize: 13 }} />
      <TextInput style={{ fontSize: 22 }} />
    </>,
  );
  const sizes = screen.getAllByRole('textbox').map(input => getComputedStyle(input).fontSize);
  expect(sizes).toEqual(['16px', '16px', '22px']);
});

it('selects a number on a new visit, and not on the way back from another window', async () => {
  render(<TextInput selectTextOnFocus defaultValue="12" />);
  const input = screen.getByRole<HTMLInputElement>('textbox');
  const select = vi.spyOn(input, 'select');
  const turn = () => new Promise(resolve => setTimeout(resolve));
  input.focus();
  await turn();
  expect(select).toHaveBeenCalledOnce();
  // The window goes, and the field is still the page's.
  fireEvent.blur(input);
  fireEvent.focus(input);
  await turn();
  expect(select).toHaveBeenCalledOnce();
  input.blur();
  input.focus();
  await turn();
  expect(select).toHaveBeenCalledTimes(2);
});

it('leaves the keys that take a Japanese word to the input method', () => {
  const onKeyPress = vi.fn<() => void>();
  render(<TextInput onKeyPress={onKeyPress} />);
  const enter = { key: 'Enter' };
  for (const composing of [{ isComposing: true }, { keyCode: 229 }])
    fireEvent.keyDown(screen.getByRole('textbox'), { ...enter, ...composing });
  expect(onKeyPress).not.toHaveBeenCalled();
  fireEvent.keyDown(screen.getByRole('textbox'), enter);
  expect(onKeyPress).toHaveBeenCalledOnce();
});
