import type { ReactNode } from 'react';
import {
  StatusBar as PlatformStatusBar,
  type StatusBarProps,
  StyleSheet,
  type TextProps,
  View,
} from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '../text/texts';
import { styled } from '../theme/styled';
import { GridUnit, useTheme } from '../theme/theme';

const centered = { alignItems: 'center', justifyContent: 'center' } as const;
const dimmed = '#0005';

/** The system draws its bar over the app, so the colour lies in a strip of the app's own. */
export function StatusBar({
  backgroundColor,
  ...props
}: StatusBarProps & { backgroundColor?: string }) {
  const { brandOrange } = useTheme();
  const { top } = useSafeAreaInsets();
  return (
    <>
      <PlatformStatusBar {...props} />
      <View style={{ height: top, backgroundColor: backgroundColor || brandOrange }} />
    </>
  );
}

export const Container = styled(View, { flex: 1 });
export const CenteredContainer = styled(Container, centered);
export const OverlayContainer = styled(Container, {
  ...StyleSheet.absoluteFill,
  backgroundColor: dimmed,
  zIndex: 1,
  overflow: 'visible',
});
export const ScreenBackgroundComponent = styled(Container, theme => ({
  backgroundColor: theme.background.screen,
}));
export const ScreenSafeBackground = styled(SafeAreaView, theme => ({
  flex: 1,
  backgroundColor: theme.background.screen,
}));
export const WhiteBackground = styled(Container, theme => ({
  backgroundColor: theme.background.white,
}));
export const OrangeSafeArea = styled(SafeAreaView, theme => ({
  backgroundColor: theme.brandOrange,
}));
export const WhiteSafeArea = styled(SafeAreaView, theme => ({
  backgroundColor: theme.background.white,
}));
export const OrangeScreenBackground = styled(OrangeSafeArea, { flex: 1 });
export const WhiteScreenBackground = styled(WhiteSafeArea, { flex: 1 });
export const OrangeBackground = styled(CenteredContainer, theme => ({
  backgroundColor: theme.brandOrange,
}));
export const BlackOverlay = styled(CenteredContainer, theme => ({
  backgroundColor: theme.background.black,
}));
export const OnboardingV2Background = styled(WhiteBackground, {
  paddingTop: 50,
  paddingHorizontal: 30,
  borderWidth: 1,
  borderBottomWidth: 0,
  borderColor: '#cbd5e1',
});
export const OnboardingV3Background = styled(WhiteBackground, {
  paddingHorizontal: 30,
  borderBottomWidth: 0,
});
export const Overlay = styled(
  CenteredContainer,
  ({ background }, { darkOverlay }: { darkOverlay?: boolean }) => ({
    backgroundColor: darkOverlay ? background.darkOverlay : background.overlay,
  }),
  ['darkOverlay'],
);
export const ScreenOverlay = styled(Overlay, {
  ...StyleSheet.absoluteFill,
  width: '100%',
  height: '100%',
  backgroundColor: dimmed,
  zIndex: 10,
});
export const Fullscreen = styled(View, StyleSheet.absoluteFill);

interface Place {
  top?: number | string;
  right?: number | string;
  bottom?: number | string;
  left?: number | string;
}
/** Both 48 and "48px" are a length; percentages and "auto" stay as they are. */
const place = (value: number | string | undefined, otherwise: 0 | 'auto') =>
  value === undefined
    ? otherwise
    : typeof value === 'string' && /^-?[\d.]+(px)?$/.test(value)
      ? Number.parseFloat(value)
      : (value as number | 'auto');

/** A panel that floats over what follows, for suggestions under a text field. */
export const PopOver = styled(
  View,
  (_theme, { top, right, bottom, left }: Place) => ({
    position: 'absolute',
    zIndex: 2,
    top: place(top, 0),
    right: place(right, 0),
    left: place(left, 0),
    bottom: place(bottom, 'auto'),
    overflow: 'visible',
    boxShadow: '0 3px 4.65px rgba(0, 0, 0, 0.29)',
    backgroundColor: '#bdbdbd',
  }),
  ['top', 'right', 'bottom', 'left'],
);

/** The error line of a field, tucked under it. */
export function ErrorText(props: TextProps) {
  const theme = useTheme();
  return (
    <Text
      role="alert"
      {...props}
      style={[
        styles.error,
        { color: theme.text.error, fontSize: theme.text.size.small },
        props.style,
      ]}
    />
  );
}
export const InputMessage = styled(Text, {
  color: '#475569',
  fontSize: 12,
  fontWeight: '400',
  marginTop: 2,
});

/** Empty space of `size` grid units; none given, or 0, is one. */
export function Spacer({ size, horizontal }: { size?: number; horizontal?: boolean }) {
  const length = GridUnit(size || 1);
  return <View style={horizontal ? { width: length, height: 0 } : { width: 0, height: length }} />;
}
/** Ends a list, so that its last rows scroll clear of a floating button. */
export const FabFooterSpacer = () => <Spacer size={12} />;

export const LoadingBar = styled(View, theme => ({
  position: 'absolute',
  top: 0,
  left: 0,
  right: 0,
  zIndex: 1000,
  backgroundColor: `${theme.brandOrange}cc`,
}));
export const LoadingBarText = styled(Text, theme => ({
  textAlign: 'center',
  paddingVertical: 4,
  color: theme.text.inverse,
}));

export const GappedView = styled(
  View,
  (_theme, { gap }: { gap?: number; children?: ReactNode }) => ({ gap: gap ?? 4 }),
  ['gap'],
);

const styles = StyleSheet.create({
  error: { paddingHorizontal: 8, paddingVertical: 0, marginTop: -14 },
});
