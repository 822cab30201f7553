/** The list with the entry at `from` taken out and put back at `to`. */
export function moved<Entry>(list: readonly Entry[], from: number, to: number): Entry[] {
  const result = [...list];
  result.splice(to, 0, ...result.splice(from, 1));
  return result;
}

export interface Extent {
  top: number;
  height: number;
}

/** Where a dragged row belongs: it passes a neighbour once it covers that one's middle. */
export function targetOf(rows: readonly Extent[], from: number, offset: number): number {
  const dragged = rows[from];
  if (!dragged) return from;
  const top = dragged.top + offset;
  const bottom = top + dragged.height;
  let target = from;
  while (target > 0 && top < middle(rows[target - 1])) target -= 1;
  while (target < rows.length - 1 && bottom > middle(rows[target + 1])) target += 1;
  return target;
}

const middle = (row: Extent | undefined) => (row ? row.top + row.height / 2 : 0);
