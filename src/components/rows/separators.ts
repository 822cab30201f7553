import { StyleSheet, View } from 'react-native';
import { styled } from '../theme/styled';

export const HorizontalSeparator = styled(View, theme => ({
  borderBottomWidth: StyleSheet.hairlineWidth,
  borderColor: theme.border,
}));

export const VerticalSeparator = styled(View, theme => ({
  borderRightWidth: StyleSheet.hairlineWidth,
  borderColor: theme.border,
}));
