import { act, fireEvent, render, screen } from '@testing-library/react';
import { RawIntlProvider } from 'react-intl';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { SettingKeys } from '../../../domain/settingKeys';
import { staticIntl } from '../../../i18n/staticIntl';
import { openTestDatabase } from '../../../models/database/testing';
import { getSetting } from '../../../models/settings';
import { RequestReview } from './RequestReview';
import { encodeLink, isValidLink } from './reviewLink';

beforeEach(() => {
  openTestDatabase();
  vi.useFakeTimers();
});
afterEach(() => void vi.useRealTimers());

it.each([
  ['', true],
  ['https://example.com', true],
  ['HTTP://127.0.0.1:80/my page/ü?a=1&b=+#top-1', true],
  ['https://my-shop.example.co.uk/r_1/~me', true],
  ['example.com', false],
  ['https://example.c', false],
  ['https://-shop.com', false],
  ['https://shöp.com', false],
  ['https://example.com/a b?c=(d)', false],
  [`https://${'a'.repeat(1990)}`, false],
  ['https://example.com/\uD83D', true],
])('takes for a review link: %s', (text, isValid) => {
  expect(isValidLink(encodeLink(text))).toBe(isValid);
});

it('stores the last valid link, also of who leaves at once, and asks for reviews until told not to', () => {
  const link = () => getSetting(SettingKeys.RequestReviewLink1);
  const type = (value: string) =>
    fireEvent.change(screen.getByLabelText('Review link'), { target: { value } });
  const { unmount } = render(
    <RawIntlProvider value={staticIntl}>
      <RequestReview />
    </RawIntlProvider>,
  );
  type('https://example.com/a');
  type('https://example.com/a b');
  act(() => void vi.advanceTimersByTime(499));
  expect(link()).toBeUndefined();
  act(() => void vi.advanceTimersByTime(1));
  expect(link()).toBe('https://example.com/a%20b');

  type('https://example.com/c');
  type('no link');
  expect(screen.getByText('Please enter a valid url')).toBeTruthy();
  unmount();
  expect(link()).toBe('https://example.com/c');
  expect(getSetting(SettingKeys.RequestReviewEnabled)).toBeUndefined();
});
