import { expect, it } from 'vitest';
import { readEmailInput, withoutEmail } from './emailList';

it.each([
  ['a letter goes on', 'ada@x.c', { typed: 'ada@x.c', isConfirmed: false, added: [] }],
  ['a comma ends the address', 'ada@x.co,', { typed: 'ada@x.co', isConfirmed: true, added: [] }],
  ['a blank alone types nothing', ' ', { typed: '', isConfirmed: true, added: [] }],
  [
    'a pasted list is taken apart, without what is there already or no address',
    'ada@x.co; known@x.co\nbob@x.co, nobody',
    { typed: 'nobody', isConfirmed: false, added: ['ada@x.co', 'bob@x.co'] },
  ],
  [
    'names around addresses fall away',
    'Ann Lee <ann@x.co>, "Cole, Bo" <bo@x.co>; bob@x.co',
    { typed: '', isConfirmed: false, added: ['ann@x.co', 'bo@x.co', 'bob@x.co'] },
  ],
  [
    'so does the name around a single one',
    'Ann Lee <ann@x.co>',
    { typed: 'ann@x.co', isConfirmed: true, added: [] },
  ],
])('%s', (_case, text, expected) => expect(readEmailInput(text, ['known@x.co'])).toEqual(expected));

it('drops an address wherever it stands', () =>
  expect(withoutEmail(['a@x.co', 'b@x.co', 'a@x.co', 'c@x.co'], 'a@x.co')).toBe('b@x.co,c@x.co'));
