import type { Text } from 'react-native';
import type { ComponentRef } from 'react';

const SMALLEST = 0.65;

/** Animated texts hand themselves over again at each drawing; what was made smaller must not shrink further. */
const known = new WeakMap<Element, () => void>();

/** On texts that were made smaller. They don't grow with the window by themselves, when a phone is turned. */
const MARK = 'data-shrunk';

let settling: ReturnType<typeof setTimeout> | undefined;
globalThis.window?.addEventListener('resize', () => {
  clearTimeout(settling);
  settling = setTimeout(() => {
    for (const element of document.querySelectorAll(`[${MARK}]`)) known.get(element)?.();
  }, 200);
});

/** The ref of a text of one line: browsers would cut it where phones make it smaller. */
export function shrinkToFit(text: ComponentRef<typeof Text> | null): void {
  const element = text as unknown as HTMLElement | null;
  if (!element || known.has(element)) return;
  const ownSize = element.style.fontSize;
  const fit = () => {
    element.style.fontSize = ownSize;
    const isTooLong = element.scrollWidth > element.clientWidth;
    element.toggleAttribute(MARK, isTooLong);
    if (!isTooLong) return;
    // Both widths are rounded, hence the little less.
    const share = Math.max(SMALLEST, (0.97 * element.clientWidth) / element.scrollWidth);
    element.style.fontSize = `${Number.parseFloat(getComputedStyle(element).fontSize) * share}px`;
  };
  known.set(element, fit);
  fit();
  // It may be drawn out of sight, without a width yet. The observer goes with the element.
  if (typeof ResizeObserver !== 'undefined') new ResizeObserver(fit).observe(element);
}
