import type { ReactNode } from 'react';
import { useTheme } from '../drawing';
import { type BoxProps, Styled, themed } from '../styles/Styled';
import type { Rules } from '../styles/styleSheet';
import type { Spacing } from '../theme/defaultTheme';

const bare: Rules = [
  [
    '',
    'margin:0!important;padding:0!important;padding-inline-start:0!important;margin-block-start:0!important;margin-block-end:0!important;list-style-type:none;',
  ],
];
export const ListComponent = (props: BoxProps) => <Styled as="ul" own={bare} {...props} />;

type ItemProps = Omit<BoxProps, 'mb'> & { mb?: string; size?: Spacing };

export function ListItemComponent({ mb, size = 'medium', ...props }: ItemProps) {
  const { spacing } = useTheme();
  return (
    <Styled
      as="li"
      own={[
        ['', `margin-bottom:${mb || spacing[size]};`],
        ['', 'margin:0;', '&:last-of-type'],
      ]}
      {...props}
    />
  );
}

const useDetailLabel = themed(({ spacing }) => [
  ['', `display:inline-block;margin-right:${spacing.xSmall};min-width:${spacing.small};`],
]);
export const DetailLabel = (props: BoxProps) => (
  <Styled as="div" own={useDetailLabel()} {...props} />
);

const detailValue: Rules = [
  ['', 'word-break:break-word;overflow-wrap:break-word;display:inline;unicode-bidi:plaintext;'],
];
export const DetailValue = (props: BoxProps) => <Styled as="span" own={detailValue} {...props} />;

type DetailLineProps = { label?: ReactNode; children?: ReactNode };

export const DetailLine = ({ label, children }: DetailLineProps) => (
  <div>
    {label ? <DetailLabel>{label}</DetailLabel> : null}
    <DetailValue>{children}</DetailValue>
  </div>
);

export const DetailItem = ({
  name,
  label,
  children,
  ...props
}: ItemProps & DetailLineProps & { name: string }) => (
  <ListItemComponent data-selector={name} size="xSmall" {...props}>
    <DetailLine label={label}>{children}</DetailLine>
  </ListItemComponent>
);
