/** A second tap this soon and this near belongs to the first. For a mouse the browser itself counts. */
const DOUBLE_TAP = { milliseconds: 400, pixels: 24 };

type Click = { target: Element; time: number; x: number; y: number };

const isDoubleTap = (event: MouseEvent, { time, x, y }: Click) =>
  (event as PointerEvent).pointerType === 'touch' &&
  event.timeStamp - time < DOUBLE_TAP.milliseconds &&
  Math.hypot(event.clientX - x, event.clientY - y) < DOUBLE_TAP.pixels;

const pressedAt = ({ target }: MouseEvent) =>
  target instanceof Element
    ? (target.closest('[tabindex], a, button, input, select, textarea') ?? target)
    : undefined;

/**
 * Screens change at once, so the second half of a double click would press whatever the next screen has at
 * that place. It counts only for what took the first half.
 */
export function ignoreStrayClicks(): void {
  let first: Click | undefined;
  const isRepeated = (event: MouseEvent) =>
    first !== undefined && (event.detail > 1 || isDoubleTap(event, first));
  const isStray = (event: MouseEvent) => isRepeated(event) && first?.target !== pressedAt(event);

  const onClick = (event: MouseEvent) => {
    const target = pressedAt(event);
    // Keys and scripts click without a count, and always mean their target.
    if (!target || event.detail === 0) return;
    if (isStray(event)) {
      event.preventDefault();
      event.stopImmediatePropagation();
    } else if (!isRepeated(event)) {
      first = { target, time: event.timeStamp, x: event.clientX, y: event.clientY };
    }
  };
  // Neither shall it select words or take the focus.
  const onMouseDown = (event: MouseEvent) => {
    if (isStray(event)) event.preventDefault();
  };
  window.addEventListener('click', onClick, { capture: true });
  window.addEventListener('mousedown', onMouseDown, { capture: true });
}
