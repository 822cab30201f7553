import { describe, expect, it } from 'vitest';
import { staticIntl } from '../i18n/staticIntl';
import { isValidPhoneNumber } from './phoneNumbers';
import {
  isEmailValid,
  isValidEmailsString,
  requiredError,
  splitEmailString,
  testDuplicateEmailWith,
} from './validators';

describe('addresses typed into one field', () => {
  it.each([
    ['a@x.co; b@x.co,c@x.co', ['a@x.co', 'b@x.co', 'c@x.co']],
    [' a@x.co ,,', ['a@x.co']],
    ['a@x.co\nb@x.co', ['a@x.co\nb@x.co']],
    [' , ; ', []],
  ])('%j holds %j', (text, addresses) => expect(splitEmailString(text)).toEqual(addresses));

  it.each([
    ['', true],
    [' ; ,', true],
    ['a@x.co b@x.co', true],
    ['a@x.co, nobody, b@x.co', false],
    [undefined, false],
    [5, false],
  ])('%j is valid: %s', (value, isValid) => expect(isValidEmailsString(value)).toBe(isValid));
});

it.each([
  ["o'neil&sons/a=b!#1@example.co.uk", true],
  ['anna@example.xn--p1ai', true],
  ['anna@example', false],
  ['anna@', false],
  ['an na@example.com', false],
])('the address %j is valid: %s', (address, isValid) =>
  expect(isEmailValid(address)).toBe(isValid),
);

it.each([
  ['(212) 555-0123', 'US', true],
  ['030 901820', 'DE', true],
  ['030 901820', 'US', false],
  ['+1 212 555 0123', 'US', false],
  ['212.555.0123', 'US', false],
  ['12', 'US', false],
  ['', 'US', false],
  ['212 555 0123', 'Atlantis', false],
])('the phone number %j in %s is valid: %s', (number, region, isValid) =>
  expect(isValidPhoneNumber(number, region)).toBe(isValid),
);

it('finds the second address equal to the first, letter by letter', () => {
  const { test, message } = testDuplicateEmailWith('email', staticIntl);
  const values = { email: 'ada@x.co' };
  expect(message).toBe('Email already in use');
  expect([test('ada@x.co', values), test('Ada@x.co', values), test('', { email: '' })]).toEqual([
    false,
    true,
    true,
  ]);
});

it('words a missing value with the field as its user knows it', () =>
  expect(requiredError(staticIntl, 'Client name')).toBe('Client name is required'));
