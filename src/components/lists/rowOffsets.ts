/** Where each row begins, and after the last where the list ends. */
export interface RowOffsets {
  at(index: number): number;
  /** The row at this height; the nearest one outside the list. */
  rowAt(offset: number): number;
}

export function rowOffsets(
  count: number,
  rowHeight: number | ((index: number) => number),
): RowOffsets {
  const inside = (index: number) => Math.max(0, Math.min(count - 1, index));
  if (typeof rowHeight === 'number') {
    return {
      at: index => index * rowHeight,
      rowAt: offset => inside(Math.floor(offset / rowHeight)),
    };
  }
  const starts = new Float64Array(count + 1);
  for (let index = 0; index < count; index += 1) {
    starts[index + 1] = starts[index]! + rowHeight(index);
  }
  return {
    at: index => starts[index]!,
    rowAt(offset) {
      let low = 0;
      let high = count;
      while (low < high) {
        const middle = (low + high) >> 1;
        if (starts[middle + 1]! <= offset) low = middle + 1;
        else high = middle;
      }
      return inside(low);
    },
  };
}
