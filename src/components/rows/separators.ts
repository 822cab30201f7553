import { StyleSheet, View } from 'react-native';
import { styled } from '../theme/styled';

export const HorizontalSeparator = styled(View, theme => ({
  borderBottomWidth: StyleSheet.hairlineWidth,
  // Where two meet, because what stood between them doesn't show, they are one line.
  marginTop: -StyleSheet.hairlineWidth,
  borderColor: theme.border,
}));

export const VerticalSeparator = styled(View, theme => ({
  borderRightWidth: StyleSheet.hairlineWidth,
  borderColor: theme.border,
}));
