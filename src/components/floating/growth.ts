/** How long opening takes for each child button. */
export const msPerChild = 50;

/**
 * When the child at `index` of `count` grows during the opening, as points of the progress and of
 * its size: one child after another, the one nearest the main button (the last) first.
 */
export function childGrowth(index: number, count: number) {
  const steps = Array.from({ length: count + 1 }, (_, step) => step);
  return {
    inputRange: steps.map(step => step / count),
    outputRange: steps.map(step => (step > count - 1 - index ? 1 : 0)),
  };
}
