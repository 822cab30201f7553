/**
 * One style rule of an element: the media query it stands in ('' for none), its declarations, and the
 * selector it has when that isn't the element itself ("& td", "&:hover").
 */
export type Rule = readonly [media: string, declarations: string, selector?: string];
export type Rules = readonly Rule[];

// The rules stand in a style element, which the first "</style" ends whatever surrounds it.
const escapeMarkup = (css: string) => css.replaceAll('<', '\\3c ');

/** A text as a CSS string, for rules that show the user's words. */
export const cssString = (text: string) =>
  // Everything but plain characters by its number: quotes, backslashes, line breaks, other scripts.
  `"${text.replace(/[^ !#-;=-[\]-~]/gu, character => `\\${character.codePointAt(0)?.toString(16)} `)}"`;

/**
 * Page rules for browsers alone: the condition is a property that those know which can print into a page's
 * margins, and no PDF formatter does.
 */
export const inPrintingBrowsers = (css: string) =>
  `@supports (interpolate-size:allow-keywords){${css}}`;

/** Collects the style rules of one drawing; equal rules share a class. */
export class StyleSheet {
  private readonly globals = new Set<string>();
  private readonly classes = new Map<string, string>();
  private readonly known = new Map<Rules, string>();
  private css = '';

  /** Rules for the page as a whole. */
  addGlobal(css: string) {
    this.globals.add(css);
  }

  /** The class that gives an element these rules; of two for one property the later one holds. */
  classFor(rules: Rules): string {
    const known = this.known.get(rules);
    if (known !== undefined) return known;
    let key = '';
    for (const [media, declarations, selector] of rules)
      key += `${media}|${selector ?? ''}|${declarations}\n`;
    let name = this.classes.get(key);
    if (name === undefined) {
      name = rules.length ? `f${this.classes.size}` : '';
      this.classes.set(key, name);
      this.css += textOf(name, rules);
    }
    this.known.set(rules, name);
    return name;
  }

  toString(): string {
    return escapeMarkup([...this.globals].join('') + this.css);
  }
}

function textOf(name: string, rules: Rules): string {
  const blocks = new Map<string, { media: string; selector: string; declarations: string }>();
  // The element's own unconditional declarations come first, so that every condition can override them.
  blocks.set('|', { media: '', selector: '&', declarations: '' });
  for (const [media, declarations, selector = '&'] of rules) {
    const key = `${media}|${selector === '&' ? '' : selector}`;
    const block = blocks.get(key);
    if (block) block.declarations += declarations;
    else blocks.set(key, { media, selector, declarations });
  }
  return [...blocks.values()]
    .filter(({ declarations }) => declarations)
    .map(({ media, selector, declarations }) => {
      const rule = `${selector.replaceAll('&', `.${name}`)}{${declarations}}`;
      return media ? `${media}{${rule}}` : rule;
    })
    .join('');
}
