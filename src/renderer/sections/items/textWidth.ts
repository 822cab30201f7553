const widths: readonly [signs: RegExp, em: number][] = [
  [/[\s.,:;'’|]/u, 0.3],
  [/[\u1100-\u11ff\u2e80-\ud7ff\uf900-\ufaff\uff00-\uff60]/u, 1],
  [/\p{Lu}/u, 0.72],
];
const OTHER = 0.63;
const BOLD = 1.06;

const known = new Map<string, number>();

function signWidth(sign: string): number {
  let width = known.get(sign);
  if (width === undefined) {
    width = widths.find(([signs]) => signs.test(sign))?.[1] ?? OTHER;
    known.set(sign, width);
  }
  return width;
}

/** About how wide a text is in the pages' font, in "em", rather more than less: nothing can be measured here. */
export function textWidth(text: string, { isBold = false } = {}): number {
  let width = 0;
  for (const sign of text) width += signWidth(sign);
  return isBold ? width * BOLD : width;
}

/** Of the longest piece that has no place to break. */
export const wordWidth = (text: string, look?: { isBold?: boolean }): number =>
  Math.max(0, ...text.split(/[\s-]+/).map(word => textWidth(word, look)));
