import { useTheme } from '../drawing';
import { type BoxProps, Styled, themed } from '../styles/Styled';
import type { Rules } from '../styles/styleSheet';

// Names can be one long word, in any script.
const breaking = 'word-break:break-word;overflow-wrap:break-word;';
const breakable = `${breaking}unicode-bidi:plaintext;`;

type Heading = BoxProps & { textTransform?: string };

/** A size that changes with the width is the box's matter; the element's own one would win over it. */
const sizeRule = (fontSize: BoxProps['fontSize'], otherwise: string) =>
  typeof fontSize === 'object' && fontSize ? '' : `font-size:${fontSize ?? otherwise};`;

export function Header1({ fontSize, ...props }: Heading) {
  const { font } = useTheme();
  const own = `${sizeRule(fontSize, font.size.xxLarge)}margin:0;${breakable}display:inline;`;
  return <Styled as="h1" own={[['', own]]} fontSize={fontSize} {...props} />;
}

export function Header2({ fontSize, children, ...props }: Heading) {
  const { font } = useTheme();
  const own = `${sizeRule(fontSize, font.size.xLarge)}margin:0;${breaking}`;
  return (
    <Styled as="h2" own={[['', own]]} fontSize={fontSize} {...props}>
      {/* Reads in its own direction, yet stands where other names do. */}
      <bdi>{children}</bdi>
    </Styled>
  );
}

/** Keeps its size whatever it is given. */
export const Header3 = (props: Heading) => (
  <Styled as="h3" {...props} own={[['', `font-size:${useTheme().font.size.large};margin:0;`]]} />
);

export function Header4({ fontSize, textTransform = 'uppercase', ...props }: Heading) {
  const { font } = useTheme();
  const own = `${sizeRule(fontSize, font.size.small)}text-transform:${textTransform};margin:0;`;
  return <Styled as="h4" own={[['', own]]} fontSize={fontSize} {...props} />;
}

const useBoldLabel = themed(({ font }) => [
  ['', `font-size:${font.size.small};font-weight:${font.weight.bold};text-transform:uppercase;`],
]);
export const BoldLabel = (props: BoxProps) => <Styled as="span" own={useBoldLabel()} {...props} />;

const useFieldLabel = themed(({ spacing }) => [
  [
    '',
    `display:block;text-align:inherit;margin:0;margin-bottom:${spacing.xSmall};break-after:avoid;`,
  ],
]);
export const LabelledFieldLabel = (props: BoxProps) => (
  <Styled as="div" own={useFieldLabel()} {...props} />
);

const fieldValue: Rules = [['', breakable]];
export const LabelledFieldValue = (props: BoxProps) => (
  <Styled as="span" own={fieldValue} {...props} />
);
