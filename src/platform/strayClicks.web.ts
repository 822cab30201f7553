import { DOUBLE_TAP } from './doubleTap';

/** Pixels between two touches of one double tap. For a mouse the browser itself tells what is near. */
const NEAR = 24;

type Click = { target: Element; time: number; x: number; y: number };

const isSecondHalf = (event: MouseEvent, { time, x, y }: Click) =>
  event.timeStamp - time < DOUBLE_TAP &&
  (event.detail > 1 ||
    ((event as PointerEvent).pointerType === 'touch' &&
      Math.hypot(event.clientX - x, event.clientY - y) < NEAR));

/** Something else is now where the click was. */
const hasChangedAt = ({ target, x, y }: Click) =>
  !document.elementsFromPoint(x, y).some(element => target.contains(element));

const pressedAt = ({ target }: MouseEvent) =>
  target instanceof Element
    ? (target.closest('[tabindex], a, button, input, select, textarea') ?? target)
    : undefined;

/**
 * Screens change at once, so the second half of a double click would press whatever the next screen has at
 * that place. It counts only for what took the first half. Who goes on pressing means it, so no more than one is
 * dropped. A long press that opens a dialog is the same:
 * lifting the finger must not choose what has appeared under it.
 */
export function ignoreStrayClicks(): void {
  let last: Click | undefined;
  let hasDropped = false;
  let pressed: Element | undefined;
  const isRepeated = (event: MouseEvent) => last !== undefined && isSecondHalf(event, last);
  const isAboveItsPress = ({ target }: MouseEvent) => {
    const dialog = target instanceof Element ? target.closest('dialog') : null;
    return Boolean(dialog && pressed?.isConnected && !dialog.contains(pressed));
  };
  const isStray = (event: MouseEvent) =>
    isAboveItsPress(event) ||
    (isRepeated(event) && !hasDropped && last !== undefined && hasChangedAt(last));

  const onClick = (event: MouseEvent) => {
    const target = pressedAt(event);
    // Keys and scripts click without a count, and always mean their target.
    if (!target || event.detail === 0) return;
    const isDropped = isStray(event);
    if (isDropped) {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
    hasDropped = isRepeated(event) && (hasDropped || isDropped);
    last = { target, time: event.timeStamp, x: event.clientX, y: event.clientY };
  };
  // Neither shall it select words or take the focus.
  const onMouseDown = (event: MouseEvent) => {
    if (isStray(event)) event.preventDefault();
  };
  const onPointerDown = ({ target }: PointerEvent) => {
    pressed = target instanceof Element ? target : undefined;
  };
  window.addEventListener('pointerdown', onPointerDown, { capture: true });
  window.addEventListener('click', onClick, { capture: true });
  window.addEventListener('mousedown', onMouseDown, { capture: true });
}
