import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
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
