import type { ComponentRef, ReactNode, Ref } from 'react';
import {
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type View,
  type ViewStyle,
} from 'react-native';

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children'> {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** How much of the content stays while pressed, where the platform has no ripple. */
  activeOpacity?: number;
  ref?: Ref<ComponentRef<typeof View>>;
}

const ripple = { color: 'rgba(0, 0, 0, 0.12)', foreground: true };

/** What reacts to a press as the platform does: a ripple on Android, dimming elsewhere. */
export function Touchable({ style, activeOpacity = 0.4, disabled, ...props }: TouchableProps) {
  return (
    <Pressable
      role="button"
      android_ripple={disabled ? undefined : ripple}
      {...props}
      disabled={disabled}
      style={({ pressed }) => [
        style,
        pressed && Platform.OS !== 'android' && { opacity: activeOpacity },
        disabled && styles.disabled,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  disabled: { cursor: 'auto' },
});
