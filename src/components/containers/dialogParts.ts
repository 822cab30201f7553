/*
 * Styles the pieces a dialog is put together from, such as the card, its texts, an input and the
 * rows that hold its buttons. Colours and font sizes come from the theme, while pure layout is
 * given as plain objects. The pieces hold no state, and their paddings are tuned to stand under
 * one another in the card.
 */
import { TextInput, View } from 'react-native';
import { Button } from '../buttons/Button';
import { VerticalSeparator } from '../rows/separators';
import { Text } from '../text/texts';
import { styled } from '../theme/styled';

export const DialogContainer = styled(View, theme => ({
  flexDirection: 'column',
  backgroundColor: theme.background.white,
  margin: 32,
  borderRadius: 8,
  minWidth: 300,
  maxWidth: 560,
  overflow: 'hidden',
}));
export const TitleText = styled(Text, theme => ({
  color: theme.text.primary,
  fontWeight: 'bold',
  padding: 16,
  fontSize: theme.text.size.medium,
  textAlign: 'center',
}));
/**
 * No padding on top, because a title above already leaves 16 below itself; the gap would otherwise
 * double to 32.
 */
export const BodyText = styled(Text, theme => ({
  color: theme.text.primary,
  padding: 16,
  paddingTop: 0,
  fontSize: theme.text.size.medium,
}));
export const RatingSection = styled(View, {
  flexDirection: 'row',
  justifyContent: 'space-around',
  alignItems: 'center',
  padding: 8,
  paddingBottom: 24,
});
export const DialogInput = styled(TextInput, theme => ({
  height: 100,
  color: theme.text.secondary,
  fontSize: theme.text.size.medium,
  padding: 16,
  textAlignVertical: 'top',
}));
export const ButtonsContainer = styled(View, {
  flexDirection: 'row',
  justifyContent: 'space-around',
});

/**
 * The caller's props come after the default, so a `flex` given explicitly wins.
 */
const GrowingButton = (props: Parameters<typeof Button>[0]) => Button({ flex: true, ...props });
export const DialogButton = styled(GrowingButton, {
  height: 48,
  alignItems: 'center',
  justifyContent: 'center',
});
export const DialogButtonDivider = styled(VerticalSeparator, { flexGrow: 0, flexBasis: 'auto' });
