import { StyleSheet, View } from 'react-native';
import { useTheme } from '../theme/theme';
import { textOf, type TextProps } from './baseText';

const Label = textOf(theme => ({
  color: theme.text.inverse,
  fontSize: theme.text.size.small11,
  lineHeight: 14,
  fontWeight: '600',
}));

/** The text of a small status badge, filled with its colour or outlined in it. */
export function BadgeText({ color, outline, style, ...props }: TextProps & { outline?: boolean }) {
  const theme = useTheme();
  const badgeColor = color ?? theme.text.secondary;
  return (
    <View
      style={[
        styles.badge,
        { borderColor: badgeColor, backgroundColor: outline ? 'transparent' : badgeColor },
      ]}
    >
      <Label
        numberOfLines={1}
        {...props}
        color={outline ? badgeColor : theme.text.inverse}
        style={style}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { borderWidth: 1, borderRadius: 9, paddingHorizontal: 7, alignSelf: 'flex-end' },
});
