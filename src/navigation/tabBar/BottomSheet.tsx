import { type ReactNode, useCallback, useEffect, useMemo, useRef } from 'react';
import { Animated, PanResponder, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDialogKeys } from '../../components/modals/useDialogKeys';
import { AppTheme } from '../../components/theme';

type Props = {
  /** Once the user has tapped or dragged it away. */
  onClosed: () => void;
  label: string;
  children: ReactNode;
};

const OFF_SCREEN = 320;
const DRAGGED_AWAY = 60;

/** Slides up over the screen. */
export function BottomSheet({ onClosed, label, children }: Props) {
  const { bottom } = useSafeAreaInsets();
  const offset = useRef(new Animated.Value(OFF_SCREEN)).current;
  const slideTo = useCallback(
    (toValue: number, then?: () => void) =>
      Animated.timing(offset, { toValue, duration: 180, useNativeDriver: true }).start(then),
    [offset],
  );
  const close = () => slideTo(OFF_SCREEN, onClosed);
  const latestClose = useRef(close);
  latestClose.current = close;
  const sheet = useDialogKeys(close);

  useEffect(() => slideTo(0), [slideTo]);

  const drag = useMemo(
    () =>
      PanResponder.create({
        onMoveShouldSetPanResponder: (_event, { dy }) => dy > 6,
        onPanResponderMove: (_event, { dy }) => offset.setValue(Math.max(0, dy)),
        onPanResponderRelease: (_event, { dy }) => {
          if (dy > DRAGGED_AWAY) latestClose.current();
          else Animated.spring(offset, { toValue: 0, useNativeDriver: true }).start();
        },
      }),
    [offset],
  );

  return (
    <View style={styles.screen} accessibilityViewIsModal>
      <Pressable
        testID="bottomSheetBackground"
        accessible={false}
        tabIndex={-1}
        style={styles.shade}
        onPress={close}
      />
      <Animated.View
        {...drag.panHandlers}
        style={[styles.sheet, { paddingBottom: bottom + 16, transform: [{ translateY: offset }] }]}
      >
        <View style={styles.handle} />
        <View
          ref={sheet}
          role="dialog"
          aria-modal
          aria-label={label}
          tabIndex={-1}
          style={styles.content}
        >
          {children}
        </View>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { position: 'absolute', inset: 0, justifyContent: 'flex-end', overflow: 'hidden' },
  shade: { position: 'absolute', inset: 0, backgroundColor: AppTheme.background.overlay },
  sheet: {
    backgroundColor: AppTheme.background.white,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    borderRadius: 2,
    marginVertical: 10,
    backgroundColor: AppTheme.border,
  },
  content: { outlineWidth: 0 },
});
