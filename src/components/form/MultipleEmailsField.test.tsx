import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import { expect, it, vi } from 'vitest';
import { isEmailValid } from '../validators';
import { MultipleEmailsField } from './MultipleEmailsField';

const refuse = vi.fn();

/** Keeps the texts as a screen does, in state that is only there at its next drawing. */
function Recipients({ start }: { start: string }) {
  const [value, setValue] = useState(start);
  const [typed, setTyped] = useState('');
  return (
    <>
      <MultipleEmailsField
        label="To"
        value={value}
        inputValue={typed}
        onValueChanged={setValue}
        onInputValueChanged={setTyped}
        onAddEmail={() => {
          if (!typed) return true;
          if (!isEmailValid(typed) || value.includes(typed)) {
            refuse(typed);
            return false;
          }
          setValue([value, typed].filter(Boolean).join(','));
          setTyped('');
          return true;
        }}
      />
      <output>{value}</output>
      <button type="button">elsewhere</button>
    </>
  );
}
const value = () => screen.getByRole('status').textContent;
const input = () => screen.getByRole<HTMLInputElement>('textbox', { name: 'To' });

it('makes an address of what was typed, by key or by leaving, and only once', async () => {
  const user = userEvent.setup();
  render(<Recipients start="" />);
  await user.type(input(), 'a@x.co, b@x.co{Enter}c@x.co');
  await user.click(screen.getByText('elsewhere'));
  expect(value()).toBe('a@x.co,b@x.co,c@x.co');
  expect(input().value).toBe('');
  expect(refuse).not.toHaveBeenCalled();
});

it('says once that an address is refused, and keeps it', async () => {
  const user = userEvent.setup();
  render(<Recipients start="a@x.co" />);
  await user.type(input(), 'nobody,');
  expect(document.activeElement).toBe(input());
  await user.click(screen.getByText('elsewhere'));
  expect(refuse).toHaveBeenCalledExactlyOnceWith('nobody');
  expect(input().value).toBe('nobody');
});

it('deletes backwards from an empty input, and types over a selected address', async () => {
  const user = userEvent.setup();
  render(<Recipients start="a@x.co, b@x.co;c@x.co" />);
  await user.click(input());
  await user.keyboard('{Backspace}');
  expect(value()).toBe('a@x.co, b@x.co;c@x.co');
  await user.keyboard('{Backspace}');
  expect(value()).toBe('a@x.co,b@x.co');
  await user.keyboard('z');
  expect([value(), input().value]).toEqual(['a@x.co', 'z']);
});
