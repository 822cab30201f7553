import { expect, it } from '@jest/globals';
import { DOUBLE_TAP } from '../src/platform/doubleTap';
import {
  answer,
  called,
  choose,
  fill,
  identified,
  labelled,
  pause,
  phone,
  spoken,
  start,
  tap,
  tapId,
  tapText,
  until,
  written,
} from './app';

const isIos = process.env.EXPO_OS === 'ios';

/** Taps "Continue" as somebody does who has seen the step: of two taps in a quick row the second doesn't count. */
async function goOn(look: () => unknown, what: string) {
  await pause(DOUBLE_TAP);
  await tapText('Continue');
  await until(look, what);
}

async function fromMenu(entry: string) {
  await tap('Overflow button');
  await choose(entry);
}

it('leads somebody new from the welcome to an invoice that is sent, synced and signed out of', async () => {
  await start();
  await tap('Sign Up');
  await fill('Sign Up Email Field', `${Math.random().toString(36).slice(2)}@example.com`);
  await fill('Sign Up Password Field', 'secret1');
  await tap('Sign Up Button');

  await fill('Business name field', 'Greenfield Gardens');
  await fill('Business phone field', '212 555 0147');
  await fill('Business industry field', 'acc', false);
  await tapText('Accountant');
  await fill('Business address field', '12 Orchard Lane');
  await goOn(() => written('5 - 9'), 'the sizes');
  await tapText('5 - 9');
  await goOn(() => written('$5,000 – $10,000'), 'the revenues');
  await tapText('$5,000 – $10,000');
  await goOn(() => written('Choose Image'), 'the choice of a logo');
  await tapText('Choose Image');
  await choose('Select a photo');
  await until(() => written('Change Image'), 'the logo');
  await until(() => phone.pickedCopies().length === 0, 'only its own copy');
  await goOn(() => written('Select a template'), 'the templates');
  await goOn(() => labelled('Create New Invoice Button'), 'the end of the questions');
  await tap('Create New Invoice Button');

  await until(() => identified('onBoardStep'), 'the editor');
  await tap('Invoice client');
  await fill('Client name field', 'Acme Ltd');
  await tap('Client back');
  for (const [code, rate] of [
    ['Mowing', '35'],
    ['Raking', '12.50'],
  ] as const) {
    await tap('Invoice add item');
    await fill('Invoice item code field', code);
    await fill('Invoice item rate field', rate);
    await tap('Invoice item back');
    await until(() => labelled(code), code);
  }
  await tapText('Preview');
  await until(() => /Raking/.test(JSON.stringify(phone.pages.at(-1))), 'the page');
  // The logo is on the phone, and isn't fetched again.
  expect(JSON.stringify(phone.pages.at(-1))).toContain('data:image/png;base64,BwcH');
  await tapId('invoiceBackButton');
  await until(() => labelled('INV0001'), 'the invoice');
  if (!isIos) expect(spoken('INV0001')).toMatch(/^INV0001, Acme Ltd, INV0001, \$47.50, Due/);
  await tap('INV0001');

  await fromMenu('Share');
  await until(() => called('Share.open')[0], 'the share sheet');
  await fromMenu('Print');
  await until(() => called('Print.print')[0], 'the print dialog');
  if (!isIos) {
    await fromMenu('Open In…');
    await until(() => called('Intent.start')[0], 'another app');
  }
  await tap('Invoice send button');
  await tap('Invoice sms button');
  await until(() => called(isIos ? 'Linking.openURL' : 'SMS.send')[0], 'the text message');

  await tapId('invoiceBackButton');
  await tap('Settings');
  await tap('Sync button');
  await tapText('Log out');
  await answer((await until(() => phone.alerts[0], 'the question')).buttons[0]!.text);
  await until(() => labelled('Sign Up') && !labelled('Sync button'), 'the welcome');
  expect(phone.alerts).toEqual([]);
});
