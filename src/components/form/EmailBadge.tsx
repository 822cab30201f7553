import { type ComponentRef, useEffect, useRef } from 'react';
import { Animated, Platform, Pressable, StyleSheet, type View } from 'react-native';
import { Colors } from '../../assets/theme/palettes';
import { shrinkToFit } from '../text/shrinkToFit';
import { BoldText } from '../text/texts';
import { TextInput, type TextInputHandle } from '../text/TextInput';

export const BADGE_HEIGHT = 30;
/** Above and below a badge, so that fingers meet it. */
export const BADGE_MARGIN = 7;
export const CONFIRM_KEYS: readonly string[] = ['Enter', ' ', ','];

const AnimatedText = Animated.createAnimatedComponent(BoldText);

export interface EmailBadgeProps {
  children: string;
  isSelected: boolean;
  onSelect: (isSelected: boolean) => void;
  onDelete: () => void;
  onEdit: (key: string) => void;
}

const move = (value: Animated.Value, toValue: number) =>
  Animated.timing(value, { toValue, duration: 150, useNativeDriver: false }).start();

const isWeb = Platform.OS === 'web';

/**
 * One address. While selected it takes the keyboard: in browsers itself, on phones through an input of no size, without
 * which they would show none.
 */
export function EmailBadge({ children, isSelected, onSelect, onDelete, onEdit }: EmailBadgeProps) {
  const badge = useRef<ComponentRef<typeof View>>(null);
  const input = useRef<TextInputHandle>(null);
  const selection = useRef(new Animated.Value(0)).current;
  const scale = useRef(new Animated.Value(1)).current;
  useEffect(() => {
    move(selection, isSelected ? 1 : 0);
    if (isSelected) (isWeb ? badge : input).current?.focus();
    else input.current?.blur();
  }, [isSelected, selection]);

  const between = (from: string, to: string) =>
    selection.interpolate({ inputRange: [0, 1], outputRange: [from, to] });

  const onKey = (key: string, event: { preventDefault: () => void }) => {
    const isDeletion = key === 'Backspace' || key === 'Delete';
    // Names as "Shift" or "ArrowLeft" type nothing.
    if (CONFIRM_KEYS.includes(key) || (!isDeletion && [...key].length > 1)) return;
    // Both hand the focus on, and a browser would then type the key there too.
    event.preventDefault();
    if (isDeletion) onDelete();
    else onEdit(key);
  };
  const asButton = isWeb
    ? {
        'aria-pressed': isSelected,
        onBlur: () => onSelect(false),
        onKeyDown: (event: KeyboardEvent) => {
          const isShortcut = event.ctrlKey || event.metaKey || event.altKey;
          if (isSelected && !isShortcut) onKey(event.key, event);
        },
      }
    : { 'aria-selected': isSelected };

  return (
    <Pressable
      ref={badge}
      role="button"
      {...(asButton as object)}
      accessibilityLabel={children}
      onPressIn={() => move(scale, 0.975)}
      onPressOut={() => move(scale, 1)}
      onPress={() => onSelect(!isSelected)}
      style={styles.badge}
    >
      <Animated.View
        style={[
          styles.box,
          { backgroundColor: between('#e9e9eb', Colors.blue._700), transform: [{ scale }] },
        ]}
      >
        <AnimatedText
          ref={shrinkToFit}
          adjustsFontSizeToFit
          numberOfLines={1}
          ellipsizeMode="middle"
          allowFontScaling={false}
          style={{ color: between('#000000', '#ffffff') }}
        >
          {children}
        </AnimatedText>
      </Animated.View>
      {isWeb ? null : (
        <TextInput
          ref={input}
          value=""
          accessibilityLabel={children}
          keyboardType="email-address"
          autoCorrect={false}
          autoCapitalize="none"
          onBlur={() => onSelect(false)}
          onKeyPress={event => onKey(event.nativeEvent.key, event)}
          style={styles.hidden}
        />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  badge: { maxWidth: '100%', paddingVertical: BADGE_MARGIN },
  box: {
    height: BADGE_HEIGHT,
    paddingHorizontal: 8,
    borderRadius: 4,
    justifyContent: 'center',
    alignItems: 'flex-start',
  },
  hidden: {
    position: 'absolute',
    left: 0,
    width: 1,
    height: 0,
    minHeight: 0,
    padding: 0,
    opacity: 0,
  },
});
