/*
 * Parts the props of a styled element into CSS rules and the attributes left over for the element
 * itself. One table ties CSS properties to prop names, and the prop types, the set of recognised
 * names and the writing order all derive from it, so a new property starts with an entry there.
 * readBoxProps sorts the props by name; rulesOf then walks the table and yields one unconditional
 * rule followed by rules for the theme's breakpoints.
 */
import type { Breakpoint, RendererTheme } from '../theme/defaultTheme';
import type { Rule, Rules } from './styleSheet';

/** Each style property with the props that give it, in the order in which the properties are written. */
const properties = {
  background: ['background'],
  'background-clip': ['backgroundClip'],
  'background-color': ['backgroundColor'],
  color: ['color'],
  display: ['display'],
  position: ['position'],
  width: ['w', 'width'],
  'min-width': ['minWidth'],
  'max-width': ['maxWidth'],
  height: ['h', 'height'],
  'min-height': ['minHeight'],
  'max-height': ['maxHeight'],
  flex: ['flex'],
  'flex-direction': ['flexDirection'],
  'flex-grow': ['flexGrow'],
  'flex-shrink': ['flexShrink'],
  'flex-wrap': ['flexWrap'],
  'justify-content': ['justifyContent'],
  'justify-items': ['justifyItems'],
  'align-items': ['alignItems'],
  'align-content': ['alignContent'],
  'text-align': ['textAlign'],
  'text-transform': ['textTransform'],
  'font-family': ['fontFamily'],
  'font-size': ['fontSize'],
  'font-weight': ['fontWeight'],
  'line-height': ['lineHeight'],
  padding: ['p', 'padding'],
  'padding-right': ['pr', 'px'],
  'padding-left': ['pl', 'px'],
  'padding-top': ['pt', 'py'],
  'padding-bottom': ['pb', 'py'],
  margin: ['m', 'margin'],
  'margin-right': ['mr', 'mx'],
  'margin-left': ['ml', 'mx'],
  'margin-top': ['mt', 'my'],
  'margin-bottom': ['mb', 'my'],
  border: ['border'],
  'border-color': ['borderColor'],
  'border-radius': ['borderRadius'],
  'border-bottom': ['borderBottom'],
  'border-top': ['borderTop'],
  'border-right': ['borderRight'],
  'border-left': ['borderLeft'],
  overflow: ['overflow'],
  'overflow-x': ['overflowX'],
  'overflow-y': ['overflowY'],
  'overflow-wrap': ['overflowWrap'],
  opacity: ['opacity'],
  'word-break': ['wordBreak'],
} as const;

type BoxProp = (typeof properties)[keyof typeof properties][number];
export type BoxValue =
  string | number | { [at in Breakpoint]?: string | number } | null | undefined;
export type BoxStyleProps = { [prop in BoxProp]?: BoxValue };

/**
 * Table order is kept because it settles conflicts within a block: margin stands before
 * margin-top, so { mt: 4, margin: 2 } gives "margin:2px;margin-top:4px;" however the caller
 * ordered the props.
 */
const propertyList = Object.entries(properties) as [string, readonly BoxProp[]][];
const boxProps: ReadonlySet<string> = new Set(propertyList.flatMap(([, props]) => props));
/**
 * Numbers for these stay bare, while other numbers get px: lineHeight 2 becomes line-height:2,
 * margin 2 becomes margin:2px. A new property that takes plain numbers has to be added here as
 * well.
 */
const unitless: ReadonlySet<string> = new Set([
  'flex',
  'flex-grow',
  'flex-shrink',
  'font-weight',
  'line-height',
  'opacity',
]);

const declaration = (property: string, value: string | number) =>
  `${property}:${typeof value === 'number' && !unitless.has(property) ? `${value}px` : value};`;

const isBreakable = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const isWritable = (value: unknown): value is string | number =>
  typeof value === 'string' || typeof value === 'number';

/**
 * One shared array, because the style sheet remembers classes by the identity of the rules: boxes
 * without style props hit the same entry.
 */
const noRules: Rules = [];

/** Parts a box's props into the style rules they ask for and what goes to the element. */
export function readBoxProps<Props extends object>(props: Props, theme: RendererTheme) {
  const given: Record<string, unknown> = {};
  const attributes: Record<string, unknown> = {};
  let isStyled = false;
  for (const [name, value] of Object.entries(props)) {
    // The name alone decides, so a style prop with a null or unusable value still stays off the
    // element.
    if (boxProps.has(name)) {
      given[name] = value;
      isStyled = true;
    } else attributes[name] = value;
  }
  return { rules: isStyled ? rulesOf(given, theme) : noRules, attributes };
}

function rulesOf(given: Record<string, unknown>, theme: RendererTheme): Rules {
  let always = '';
  const conditional: Rule[] = [];
  for (const [property, [first, second]] of propertyList) {
    // The first name wins over the second unless it is falsy: pr beats px, but a numeric 0 or an
    // empty string under the first name falls through. So { p: 0 } writes nothing and { p: '0' }
    // writes padding:0.
    const value =
      second === undefined ? given[first as string] : given[first as string] || given[second];
    if (isWritable(value)) always += declaration(property, value);
    else if (isBreakable(value)) {
      // Walks the theme's breakpoints rather than the value's own keys, so a key that the theme
      // doesn't know is ignored.
      for (const [at, media] of Object.entries(theme.breakpoints)) {
        const there = value[at];
        if (isWritable(there)) conditional.push([media, declaration(property, there)]);
      }
    }
  }
  // Blocks follow in the order of the breakpoints, whichever property came first.
  const order = Object.values(theme.breakpoints);
  // The media queries of the default theme are minimum widths that overlap: at 700px both base and
  // md match, and md wins only by standing later. The sort is stable, so declarations for one
  // breakpoint keep the table's order.
  conditional.sort(([one], [other]) => order.indexOf(one) - order.indexOf(other));
  // The unconditional rule is there even when its text is empty; the style sheet drops empty
  // blocks.
  return [['', always], ...conditional];
}
