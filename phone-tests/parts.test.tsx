// Parts of the phones' code that need no running app.
import { expect, it, jest } from '@jest/globals';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { AppState } from 'react-native';
import type { SignatureCanvasHandle } from '../src/screens/editor/subscreens/SignatureCanvas.types';
import { phone } from './app';

it('shows a page again that the phone has ended, unless the page ends at once by itself', async () => {
  const { Html } = require('../src/components/Html');
  const listen = jest.spyOn(AppState, 'addEventListener');
  const comeBack = () => act(async () => listen.mock.calls.at(-1)![1]('active'));
  let now = 1_000_000;
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now);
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
  clock.mockRestore();
});

it("fills a client's form from the contact that is picked, also one that the app may not look up", async () => {
  const { contacts } = require('../src/platform/contacts');
  const { importedClient } = require('../src/screens/clients/contacts/contactValues');
  expect(importedClient(await contacts.pick())).toMatchObject({
    billingName: 'Ana Reis',
    email: 'ana@example.com',
    mobile: '212 555 0147',
    billingAddress1: '12 Orchard Lane',
  });
});

type Size = { width: number; height: number };

/** The part of the surface that gets into the picture, as the library's Kotlin and Swift draw it. */
function pictured(drawing: Size & { viewBox: string }, picture: Size) {
  const [x = 0, y = 0, boxWidth = 0, boxHeight = 0] = drawing.viewBox.split(' ').map(Number);
  // iPhones draw as large as the drawing shows, and keep what lies in the picture.
  const { width, height } = process.env.EXPO_OS === 'ios' ? drawing : picture;
  const scale = Math.min(width / boxWidth, height / boxHeight);
  const left = x - (width / scale - boxWidth) / 2;
  const top = y - (height / scale - boxHeight) / 2;
  return [left, top, left + picture.width / scale, top + picture.height / scale];
}

const touch = (x: number, y: number) => ({
  nativeEvent: { locationX: x, locationY: y },
  touchHistory: {
    touchBank: [
      {
        touchActive: true,
        startPageX: x,
        startPageY: y,
        startTimeStamp: 1,
        currentPageX: x,
        currentPageY: y,
        currentTimeStamp: 2,
        previousPageX: x,
        previousPageY: y,
        previousTimeStamp: 1,
      },
    ],
    numberActiveTouches: 1,
    indexOfSingleActiveTouch: 0,
    mostRecentTimeStamp: 2,
  },
});

it('makes a picture of the whole signature', async () => {
  const { SignatureCanvas } = require('../src/screens/editor/subscreens/SignatureCanvas');
  const canvas = createRef<SignatureCanvasHandle>();
  render(<SignatureCanvas ref={canvas} onStrokeBegin={() => undefined} />);
  const surface = screen.getByLabelText('Signature canvas');
  await act(async () => void fireEvent(surface, 'responderGrant', touch(300, 100)));
  await act(async () => void fireEvent(surface, 'responderMove', touch(380, 190)));

  const drawing = screen.UNSAFE_getByType(require('react-native-svg').default);
  drawing.instance.toDataURL = (answer: (picture: string) => void, size: Size) =>
    answer(JSON.stringify(pictured(drawing.props as never, size)));
  let reading: Promise<string> | undefined;
  await act(async () => {
    reading = canvas.current!.read();
  });
  const picture = await reading!;
  expect(JSON.parse(picture.replace('data:image/png;base64,', ''))).toEqual([292, 92, 388, 198]);
});
