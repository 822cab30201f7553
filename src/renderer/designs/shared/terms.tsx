import { useNarrowerThan, useTheme } from '../../drawing';
import { BoxComponent } from '../../primitives/boxes';
import { ListComponent } from '../../primitives/lists';
import {
  HeaderField,
  type HeaderFieldName,
  useFieldColor,
  useHeaderFields,
} from '../../sections/headerFields';
import { type BoxProps, Styled } from '../../styles/Styled';
import type { Rules } from '../../styles/styleSheet';

const lastOfGroup: Rules = [['', 'margin:0;', '&:last-of-type']];

type FieldsProps = {
  names: readonly HeaderFieldName[];
  /** What sets single fields apart; the others look like `cell`. */
  look?: { [name in HeaderFieldName]?: BoxProps };
  cell?: BoxProps;
};

/** Header fields as entries of a terms list. */
export function TermsCells({ names, look, cell }: FieldsProps) {
  const { spacing } = useTheme();
  return names.map(name => (
    <Styled as="li" own={lastOfGroup} mb={spacing.medium} key={name} {...cell} {...look?.[name]}>
      <HeaderField name={name} />
    </Styled>
  ));
}

export const TermsList = (props: BoxProps) => (
  <ListComponent
    data-selector="invoice-terms"
    style={useFieldColor()}
    display="flex"
    justifyContent="space-between"
    overflowWrap="break-word"
    {...props}
  />
);

const leftThenRight = { base: 'left', sm: 'right' };

/**
 * The header fields in two groups: side by side on narrow pages, else below each other at the page's right.
 * Without a client beside them they use the whole width.
 */
export function GroupedTerms({ hasClient = true, ...box }: BoxProps & { hasClient?: boolean }) {
  const names = useHeaderFields();
  const isNarrow = useNarrowerThan(510);
  const first: readonly HeaderFieldName[] = isNarrow ? ['number', 'due'] : ['number', 'date'];
  const isFirst = (name: HeaderFieldName) => first.includes(name);
  const look = {
    number: { textAlign: hasClient ? leftThenRight : 'left' },
    date: { textAlign: hasClient || isNarrow ? 'right' : 'left' },
    due: { textAlign: leftThenRight },
  };
  return (
    <TermsList flexDirection={{ base: 'row', sm: hasClient ? 'column' : 'row' }} {...box}>
      <BoxComponent minWidth="3.125rem">
        <TermsCells names={names.filter(isFirst)} look={look} cell={{ textAlign: 'right' }} />
      </BoxComponent>
      <BoxComponent mt={hasClient ? { sm: '1rem' } : undefined}>
        <TermsCells
          names={names.filter(name => !isFirst(name))}
          look={look}
          cell={{ textAlign: 'right' }}
        />
      </BoxComponent>
    </TermsList>
  );
}
