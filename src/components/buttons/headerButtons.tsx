import type { ReactNode } from 'react';
import { Platform, StyleSheet, View, type ViewProps } from 'react-native';
import { type GlyphName, Icon, NavigationIcon } from '../icons/Icon';
import { InverseText } from '../text/texts';
import { Button } from './Button';
import { Touchable, type TouchableProps } from './Touchable';
import { useDebouncedPress } from './useDebouncedPress';

interface HeaderBackButtonProps extends ViewProps {
  onPress?: () => void;
  title?: string;
}

export function HeaderBackButton({
  onPress,
  title,
  accessibilityLabel,
  testID,
  ...props
}: HeaderBackButtonProps) {
  const press = useDebouncedPress(onPress);
  return (
    <Touchable
      onPress={press}
      accessibilityLabel={accessibilityLabel ?? title}
      testID={testID}
      hitSlop={6}
    >
      <View {...props} style={[styles.back, props.style]}>
        <Icon name="left-arrow" size={22} type="inverse" style={styles.backGlyph} />
        {title ? <InverseText numberOfLines={1}>{title}</InverseText> : null}
      </View>
    </Touchable>
  );
}

export function CloseButton({ style, ...props }: TouchableProps) {
  return (
    <Touchable hitSlop={8} {...props} style={[styles.back, style]}>
      <Icon name="close" size={20} style={styles.backGlyph} />
    </Touchable>
  );
}

interface HeaderButtonProps extends Pick<TouchableProps, 'ref'> {
  onPress?: () => void;
  iconName: GlyphName;
  accessibilityLabel?: string;
  testID?: string;
  children?: ReactNode;
}

export function HeaderButton({ iconName, children, ...props }: HeaderButtonProps) {
  return (
    <Button {...props}>
      <NavigationIcon name={iconName} size={22} type="inverse" style={styles.headerGlyph} />
      {children}
    </Button>
  );
}

const styles = StyleSheet.create({
  back: {
    flexDirection: 'row',
    alignItems: 'center',
    minWidth: 44,
    minHeight: 44,
    paddingHorizontal: 6,
  },
  backGlyph: { padding: 4 },
  headerGlyph: Platform.OS === 'ios' ? { marginHorizontal: 8 } : { margin: 8 },
});
