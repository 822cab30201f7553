import { expect, it, jest } from '@jest/globals';
import { act, render } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { phone } from './app';

it('shows a page again that the phone has ended, unless the page ends at once by itself', async () => {
  const { Html } = require('../src/components/Html');
  const listen = jest.spyOn(AppState, 'addEventListener');
  const comeBack = () => act(async () => listen.mock.calls.at(-1)![1]('active'));
  let now = 1_000_000;
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  const endAfter = (time: number) =>
    act(async () => {
      now += time;
      phone.endPage();
    });

  render(<Html html="<p>Invoice</p>" />);
  await endAfter(60_000);
  expect(phone.pages).toEqual([{ html: '<p>Invoice</p>' }, { html: '<p>Invoice</p>' }]);
  await endAfter(100);
  expect(phone.pages).toHaveLength(2);
  await comeBack();
  expect(phone.pages).toHaveLength(3);
});
