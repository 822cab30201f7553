import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import { expect, it, vi } from 'vitest';
import { IntlRoot } from '../../i18n/IntlRoot';
import { ColorSelect } from './ColorSelect';

it('takes the six digits of a colour once, and no more', async () => {
  const onChange = vi.fn<(color: string) => void>();
  function Panel() {
    const [color, setColor] = useState('');
    const change = (next: string) => {
      onChange(next);
      setColor(next);
    };
    return <ColorSelect selectedColor={color} onChange={change} />;
  }
  render(
    <IntlRoot>
      <Panel />
    </IntlRoot>,
  );
  const user = userEvent.setup();
  const field = screen.getByTestId<HTMLInputElement>('customColorInput');
  await user.type(field, '1a2b3c');
  await user.type(field, '55', { initialSelectionStart: 0, initialSelectionEnd: 0 });
  await user.type(field, '{Backspace}c');
  expect(field.value).toBe('1a2b3c');
  expect(onChange.mock.calls).toEqual([['#1A2B3C']]);
});
