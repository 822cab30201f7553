import { addDays } from 'date-fns';
import { beforeAll, describe, expect, it } from 'vitest';
import { dateToString } from '../../domain/dateTexts';
import { staticIntl } from '../../i18n/staticIntl';
import { openTestDatabase } from '../../models/database/testing';
import { setSettings } from '../../models/settings';
import { addTypedEmail, emailErrors, initialEmail } from './emailForm';

beforeAll(async () => {
  openTestDatabase();
  await setSettings([
    { name: 'email.default-message', value: 'Best wishes', type: 'str' },
    { name: 'company.name', value: 'Rossi & Son', type: 'str' },
  ]);
});

const inDays = (days: number) => dateToString(addDays(new Date(), days));

describe('a new e-mail', () => {
  it.each([
    ['reminder', inDays(-1), 'your invoice is overdue'],
    ['reminder', inDays(0), 'your invoice is due today'],
    ['reminder', inDays(1), 'your invoice is due in 1 day.'],
    ['reminder', inDays(5), 'your invoice is due in 5 days.'],
    ['reminder', null, 'Best wishes'],
    ['invoice', inDays(1), 'Best wishes'],
  ] as const)('%s, due %s, says "%s"', (emailType, dueDate, text) => {
    const { message } = initialEmail({ client: null, dueDate }, emailType, staticIntl);
    expect(message).toContain(text);
  });

  it('goes to both addresses of the client', () => {
    const client = { remoteId: 'c', email: 'a@example.com', secondaryEmail: 'b@example.com' };
    const { overrideToEmail } = initialEmail({ client, dueDate: null }, 'invoice', staticIntl);
    expect(overrideToEmail).toBe('a@example.com,b@example.com');
  });
});

it.each([
  ['', 'To is required'],
  [' ; ,', 'To is required'],
  ['a@example.com; b@example.com c@example.com', undefined],
  ['a@example.com, b@', 'To must be a valid email or list of emails'],
])('the recipients "%s" are judged', (overrideToEmail, error) => {
  const errors = emailErrors({ overrideToEmail, message: '', emailInput: '' }, staticIntl);
  expect(errors.overrideToEmail).toBe(error);
});

it.each([
  [' b@example.com ', 'a@example.com,b@example.com'],
  ['a@example.com', 'error.docSendDuplicateEmailTitle'],
  ['nobody', 'error.docSendInvalidEmailTitle'],
])('the typed address "%s" is taken or refused', (emailInput, expected) => {
  const result = addTypedEmail({ overrideToEmail: 'a@example.com', emailInput });
  expect('added' in result ? result.added : result.refusal.title.id).toBe(expected);
});
