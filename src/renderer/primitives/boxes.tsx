import { useTheme } from '../drawing';
import { type BoxProps, Styled, themed } from '../styles/Styled';
import type { Spacing } from '../theme/defaultTheme';

export const BoxComponent = (props: BoxProps) => <Styled as="div" {...props} />;

export function SectionBox({ size, ...props }: BoxProps & { size?: Spacing }) {
  const { spacing, media } = useTheme();
  const margin = (otherwise: Spacing) => `margin-bottom:${spacing[size ?? otherwise]};`;
  return (
    <Styled
      as="div"
      own={[
        ['', margin('xxLarge')],
        [media.medium, margin('large')],
        [media.small, margin('medium')],
      ]}
      {...props}
    />
  );
}

const LONGEST_WHOLE_BLOCK = 256;
const LINE_WEIGHT = 64;

/** Whether a block with this text is short enough to be kept on one printed page. */
export function isKeptWhole(contents: string): boolean {
  const text = contents.trim();
  const lineFeeds = text.split('\n').length - 1;
  return text.length + lineFeeds * (LINE_WEIGHT - 1) < LONGEST_WHOLE_BLOCK;
}

export const BreakBox = ({ contents = '', ...props }: BoxProps & { contents?: string }) => (
  <Styled
    as="div"
    own={[['', `break-inside:${isKeptWhole(contents) ? 'avoid' : 'auto'};`]]}
    {...props}
  />
);

export function Divider({
  color,
  margin,
  ...props
}: Omit<BoxProps, 'color' | 'margin'> & DividerProps) {
  const { colors, spacing, breakpoints } = useTheme();
  return (
    <Styled
      as="hr"
      own={[
        [
          '',
          `border:none;border-top:1px solid ${color ?? colors.slate[300]};margin:${margin ?? spacing.xxLarge} 0;`,
        ],
        [breakpoints.sm, `margin:${spacing.large} 0;`],
        [breakpoints.md, `margin:${spacing.medium} 0;`],
        ['@media print', `margin:${spacing.small} 0;`],
      ]}
      {...props}
    />
  );
}
type DividerProps = { color?: string; margin?: string };

const useSpacerRules = themed(({ spacing, media }) => [
  ['', `margin:${spacing.xxLarge} 0;`],
  [media.medium, `margin:${spacing.large} 0;`],
  [media.small, `margin:${spacing.medium} 0;`],
  ['@media print', `margin:${spacing.small} 0;`],
]);
export const SectionSpacer = (props: BoxProps) => (
  <Styled as="div" own={useSpacerRules()} {...props} />
);
