import { StyleSheet, View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Text } from '../text/texts';
import { styled } from '../theme/styled';

const spread = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'space-between',
} as const;

export const TransparentSection = styled(View, ({ sectionCards }) => ({
  borderRadius: sectionCards.borderRadius,
  marginHorizontal: sectionCards.marginHorizontal,
  marginVertical: sectionCards.marginVertical,
  overflow: 'hidden',
}));
export const Section = styled(TransparentSection, theme => ({
  backgroundColor: theme.background.white,
}));
export const FlexSection = styled(Section, { flex: 1 });
export const CenteredSection = styled(Section, { width: 300 });

export const CenteredColumnContainer = styled(View, {
  flexDirection: 'column',
  alignItems: 'center',
  justifyContent: 'center',
});
export const LeftColumnContainer = styled(View, {
  flexDirection: 'column',
  alignItems: 'flex-start',
  alignSelf: 'stretch',
});

export const RowContainer = styled(View, ({ sectionCards }) => ({
  ...spread,
  padding: sectionCards.row.padding,
}));
export const SearchRow = styled(RowContainer, theme => ({
  padding: 4,
  backgroundColor: theme.colorPrimary,
}));
export const ListHeaderRow = styled(RowContainer, theme => ({
  backgroundColor: theme.background.listHeader,
  borderWidth: StyleSheet.hairlineWidth,
  borderColor: theme.border,
  height: theme.sectionCards.row.header.height,
}));
export const SimpleRow = styled(View, { flexDirection: 'row' });
export const ClickableRow = styled(Touchable, theme => ({
  ...spread,
  backgroundColor: theme.background.white,
  padding: 8,
}));
export const PhotoClickableRow = styled(ClickableRow, { justifyContent: 'center' });
export const AlignEnd = styled(View, { alignItems: 'flex-end' });

export const StrongRowText = styled(Text, ({ sectionCards: { row } }) => ({
  color: row.strong.color,
  fontWeight: row.strong.fontWeight,
}));
export const SectionTitleText = styled(Text, ({ text, sectionCards: { title } }) => ({
  fontSize: text.size.medium,
  fontWeight: title.fontWeight,
  paddingBottom: title.paddingBottom,
}));
