import type { Text } from 'react-native';
import type { ComponentRef } from 'react';

const SMALLEST = 0.65;

/** Animated texts hand themselves over again at each drawing; what was made smaller must not shrink further. */
const known = new WeakSet<HTMLElement>();

/** The ref of a text of one line: browsers would cut it where phones make it smaller. */
export function shrinkToFit(text: ComponentRef<typeof Text> | null): void {
  const element = text as unknown as HTMLElement | null;
  if (!element || known.has(element)) return;
  known.add(element);
  const ownSize = element.style.fontSize;
  const fit = () => {
    element.style.fontSize = ownSize;
    if (element.scrollWidth <= element.clientWidth) return;
    // Both widths are rounded, hence the little less.
    const share = Math.max(SMALLEST, (0.97 * element.clientWidth) / element.scrollWidth);
    element.style.fontSize = `${Number.parseFloat(getComputedStyle(element).fontSize) * share}px`;
  };
  fit();
  // It may be drawn out of sight, without a width yet. The observer goes with the element.
  if (typeof ResizeObserver !== 'undefined') new ResizeObserver(fit).observe(element);
}
