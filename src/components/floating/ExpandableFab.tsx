import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { Animated, Platform, Pressable, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { AppTheme } from '../../assets/theme/themes';
import { onBackKey } from '../../platform/backKey';
import { getVersion, isAndroid } from '../../platform/platformHelpers';
import { Touchable } from '../buttons/Touchable';
import { Spacer } from '../containers/containers';
import type { GlyphName } from '../icons/Icon';
import { TextSmall } from '../text/texts';
import type { FabProps } from './Fab';
import { FabButton } from './FabButton';
import { childGrowth, msPerChild } from './growth';

export interface FabChildButton {
  label?: string;
  iconName: GlyphName;
  onPress?: () => void;
  testID?: string;
  accessibilityLabel?: string;
}

// Newer Android versions drop the last frame of an animation that runs on the native side.
const runsNatively = () => Platform.OS !== 'web' && !(isAndroid() && Number(getVersion()) > 30);

/**
 * A round button that opens into a column of labelled ones, over the dimmed screen. A single one needs no choosing:
 * the button does at once what that would do.
 */
export function ExpandableFab({
  iconName,
  childButtons,
  onPress,
  accessibilityLabel,
  testID,
}: FabProps & { childButtons: readonly FabChildButton[] }) {
  const [isOpen, setOpen] = useState(false);
  const [isVisible, setVisible] = useState(false);
  const progress = useRef(new Animated.Value(0)).current;
  const count = childButtons.length;
  const only = count === 1 ? childButtons[0] : undefined;

  const toggle = (open: boolean) => {
    setVisible(true);
    Animated.timing(progress, {
      toValue: open ? 1 : 0,
      duration: msPerChild * count,
      useNativeDriver: runsNatively(),
    }).start(({ finished }) => {
      // Cut short by a newer toggle, the layer still belongs to that one.
      if (!open && finished) setVisible(false);
    });
    setOpen(open);
  };
  const button = useRef<ComponentRef<typeof View>>(null);
  useCloseKeys(isOpen, () => {
    toggle(false);
    // The choice that the keyboard was at is about to go.
    if (Platform.OS === 'web') button.current?.focus();
  });

  return (
    <View accessibilityLabel="Fab Container" accessible={false} style={styles.container}>
      {isVisible ? (
        <>
          <Animated.View style={[StyleSheet.absoluteFill, styles.dimmed, { opacity: progress }]} />
          <Pressable
            accessible={false}
            tabIndex={-1}
            onPress={() => toggle(false)}
            style={[StyleSheet.absoluteFill, styles.plain]}
          />
        </>
      ) : null}
      <SafeAreaView accessibilityLabel="Fab Safe Area" style={styles.column}>
        <FabButton
          ref={button}
          iconName={iconName}
          accessibilityLabel={accessibilityLabel}
          testID={testID}
          isExpanded={only ? undefined : isOpen}
          onPress={() => {
            if (only) only.onPress?.();
            else toggle(!isOpen);
            onPress?.();
          }}
        />
        <Spacer />
        {isVisible
          ? childButtons
              .map((item, index) => {
                const size = progress.interpolate(childGrowth(index, count));
                return (
                  <Animated.View
                    key={item.testID ?? item.iconName}
                    accessible={false}
                    style={{ opacity: size, transform: [{ scaleX: size }, { scaleY: size }] }}
                  >
                    <FabGroup item={item} toggle={() => toggle(!isOpen)} />
                  </Animated.View>
                );
              })
              .toReversed()
          : null}
      </SafeAreaView>
    </View>
  );
}

/** Escape in a browser, the back key of a phone. */
function useCloseKeys(isActive: boolean, onClose: () => void) {
  const latest = useRef(onClose);
  latest.current = onClose;
  useEffect(() => {
    if (!isActive) return;
    if (Platform.OS !== 'web') {
      return onBackKey(() => {
        latest.current();
        return true;
      });
    }
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key !== 'Escape') return;
      // The screen would leave too.
      event.preventDefault();
      latest.current();
    };
    document.addEventListener('keydown', onKeyDown);
    return () => document.removeEventListener('keydown', onKeyDown);
  }, [isActive]);
}

function FabGroup({ item, toggle }: { item: FabChildButton; toggle: () => void }) {
  return (
    <Touchable
      activeOpacity={0.5}
      accessibilityLabel={item.accessibilityLabel ?? item.label}
      testID={item.testID}
      onPress={() => {
        toggle();
        item.onPress?.();
      }}
    >
      <View aria-hidden style={styles.group}>
        {item.label ? (
          <View style={styles.label}>
            <TextSmall>{item.label}</TextSmall>
          </View>
        ) : null}
        <FabButton small iconName={item.iconName} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  container: {
    ...StyleSheet.absoluteFill,
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    paddingRight: 14,
    paddingBottom: 14,
    // What lies below stays in reach beside the buttons.
    pointerEvents: 'box-none',
  },
  dimmed: { backgroundColor: AppTheme.background.overlay },
  plain: { cursor: 'auto' },
  // From the button up, so that the keyboard reaches the choices after it.
  column: { flexDirection: 'column-reverse', alignItems: 'flex-end', pointerEvents: 'box-none' },
  group: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    pointerEvents: 'none',
  },
  label: {
    backgroundColor: '#fff',
    borderRadius: 4,
    paddingVertical: 4,
    paddingHorizontal: 8,
  },
});
