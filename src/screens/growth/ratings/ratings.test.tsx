/*
 * Renders the three rating dialogs together and drives them by label, placeholder and background
 * tap, as a user would. The dialogs open by flags in `dialogsStore`, and what they post is
 * collected in `events`. The tests compare that list whole, so an extra event or a changed order
 * fails as surely as a missing one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { runInAction } from 'mobx';
import { RawIntlProvider } from 'react-intl';
import { beforeEach, expect, it, vi } from 'vitest';
import { KitHosts } from '../../../components/KitHosts';
import { ModalManagerContextProvider } from '../../../components/modals';
import { postEventSeam } from '../../../diagnostics/trackEvent';
import { staticIntl } from '../../../i18n/staticIntl';
import * as accounts from '../../../payments/accounts/providerAccounts';
import { authStore } from '../../../stores/authStore';
import { dialogsStore } from '../../../stores/dialogsStore';
import { AppRatingDialog } from './AppRatingDialog';
import { HappinessRatingDialog } from './HappinessRatingDialog';
import { PaypalPaymentsRatingDialog } from './PaypalPaymentsRatingDialog';

let events: unknown[];
/**
 * The async `act` lets the promise work that a press sets off settle before the next step. Labels
 * must match whole, since 'satisfied' is also a part of 'very satisfied'.
 */
const press = (label: string) =>
  act(async () => void fireEvent.click(screen.getByLabelText(label, { exact: true })));
const write = (text: string) =>
  act(
    () =>
      void fireEvent.change(screen.getByPlaceholderText('Feedback'), { target: { value: text } }),
  );
const tapBeside = () =>
  act(async () => void fireEvent.click(screen.getByTestId('dialog-card-background')));

beforeEach(() => {
  vi.restoreAllMocks();
  events = [];
  // Looks up `events` at each call, so a test can assign a new array and count from nothing
  // without binding again.
  postEventSeam.bind(async ({ name, meta }) => void events.push([name, meta]));
  runInAction(() => {
    authStore.sessionToken = 'session';
  });
  render(
    <RawIntlProvider value={staticIntl}>
      <ModalManagerContextProvider>
        <AppRatingDialog />
        <HappinessRatingDialog />
        <PaypalPaymentsRatingDialog />
      </ModalManagerContextProvider>
      <KitHosts />
    </RawIntlProvider>,
  );
});

it('sends a low rating with its words, and asks the best one for the store', async () => {
  act(() => dialogsStore.setShouldShowAppRating(true));
  await press('3');
  write('Too slow');
  // A tap on the card is none beside it.
  fireEvent.click(screen.getByPlaceholderText('Feedback'));
  // The words typed beside the 3 stay when the rating becomes 5, and the 3 itself is never posted.
  await press('5');
  await press('App rate no thanks');
  expect(events).toEqual([
    ['app-rate-show', {}],
    ['app-rate', { rating: 5 }],
    ['app-review', { rating: 5, feedback: 'Too slow' }],
  ]);
  expect(dialogsStore.shouldShowAppRatingDialog).toBe(false);

  // The second opening is left without a rating, and nothing at all may be posted for it, not even
  // 'app-rate-show'.
  events = [];
  act(() => dialogsStore.setShouldShowAppRating(true));
  await tapBeside();
  expect(events).toEqual([]);
});

it('asks one thing at a time, and thanks only for what was submitted', async () => {
  // The request fails on purpose: the thanks must appear all the same.
  const answer = vi.spyOn(accounts, 'sendPaypalAccountAction').mockRejectedValue(new Error('down'));
  act(() => {
    dialogsStore.setShouldShowHappinessRating(true);
    dialogsStore.setShouldShowPaypalPaymentsRating(true);
  });
  expect(screen.getAllByRole('dialog')).toHaveLength(1);
  await press('neutral');
  await press('very satisfied');
  await press('Payments rate ok');
  // Only the last face pressed counts. It is the fifth, so the rate is 5, and with nothing typed
  // the comment is an empty string.
  expect(answer).toHaveBeenCalledExactlyOnceWith({
    type: 'csat_response',
    timestamp: expect.any(Number),
    meta: { rate: 5, comment: '' },
  });
  expect(screen.getByText('Thank you. Your feedback is appreciated.')).toBeTruthy();
  await act(async () => void fireEvent.click(screen.getByText('OK')));

  // The second dialog has waited behind the first and its thanks, and comes up once those are
  // closed.
  expect(screen.getByLabelText('Happiness rate title')).toBeTruthy();
  await tapBeside();
  expect(screen.queryByRole('dialog')).toBeNull();
  // Leaving without a rating brings no thanks.
  expect(screen.queryByRole('alertdialog')).toBeNull();
  expect(events).toEqual([
    ['paypal-rating-shown', { rating: 'very satisfied' }],
    ['happiness-rating-canceled', {}],
  ]);
});
