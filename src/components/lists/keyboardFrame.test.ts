import { expect, it } from 'vitest';
import { makesRoomAfter } from './keyboardFrame';

const at = (screenX: number, screenY: number, width: number) => ({ screenX, screenY, width });

it.each([
  ['docked at full width', at(0, 0, 0), at(0, 700, 1024), true],
  ['shown as a small floating one', at(0, 0, 0), at(0, 500, 320), false],
  ['moved away from the left side', at(0, 700, 1024), at(300, 400, 320), false],
  ['moved up and down only', at(0, 700, 1024), at(0, 1024, 1024), undefined],
])('a keyboard %s', (_case, start, end, makesRoom) =>
  expect(makesRoomAfter(start, end)).toBe(makesRoom),
);
