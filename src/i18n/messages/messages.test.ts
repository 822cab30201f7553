/*
 * Checks the exported message groups together: which ids may repeat, and whose entry allMessages
 * holds for a shared key.
 */
import { expect, it } from 'vitest';
import * as messages from '.';

it('gives every text one id, but for the two ways to ask about a payment', () => {
  // allMessages is left out because its entries would repeat the groups' ids.
  const ids = Object.values(messages)
    .filter(group => group !== messages.allMessages)
    .flatMap(group => Object.values(group).map(({ id }) => id));
  // The filter drops first occurrences, so an id used twice is listed once.
  expect(ids.filter((id, index) => ids.indexOf(id) !== index)).toEqual([
    'invoice.deletePaymentMessage',
  ]);
});

it('lets the later group decide a key that two groups share', () => {
  const { allMessages } = messages;
  expect(Object.keys(allMessages).length).toBeGreaterThanOrEqual(796);
  expect(allMessages.save.id).toBe('invoice.save');
  expect(allMessages.emptyList.id).toBe('item.emptyList');
  expect(allMessages.quantityLabel.id).toBe('settings.quantityLabel');
  // onboardingMessages defines this key too, with id 'onboarding.contactSupport', which must not
  // win.
  expect(allMessages.contactSupport.id).toBe('payments.contactSupport');
  expect(allMessages).not.toHaveProperty('paymentsReminderTitle');
});
