import { type ReactNode, useId } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '../../assets/theme/themes';
import { wideButton } from '../buttons/wideButton';
import { Touchable, type TouchableProps } from '../buttons/Touchable';
import { useTheme } from '../theme/theme';
import { HorizontalSeparator } from './separators';
import { LeftItem, RightItem } from './slots';

export interface RowProps extends Omit<TouchableProps, 'pointerEvents'> {
  left?: ReactNode;
  right?: ReactNode;
  /** A line above the content line. */
  header?: ReactNode;
  /** A line below the content line. */
  footer?: ReactNode;
  /** Reacts to touches; without it every press is ignored. */
  clickable?: boolean;
  /** A hairline below (`true`), above, or both. */
  separator?: boolean | 'top' | 'bottom' | 'both';
  /** The left slot keeps its width and the right one takes the rest. */
  fullLeft?: boolean;
  centerRight?: boolean;
  list?: boolean;
  strong?: boolean;
  inverse?: boolean;
  /** Of the content line only. */
  pointerEvents?: ViewStyle['pointerEvents'];
  rightItemStyle?: StyleProp<ViewStyle>;
}

type Looks = Pick<RowProps, 'list' | 'strong' | 'inverse'>;

function rowLook({ background, sectionCards: { row } }: Theme, { list, strong, inverse }: Looks) {
  return {
    backgroundColor: inverse
      ? background.header
      : strong
        ? row.strong.backgroundColor
        : row.backgroundColor,
    paddingHorizontal: row.padding,
    paddingVertical: list ? 12 : strong ? row.strong.paddingVertical : row.padding,
  };
}

// On iPhones a row is no element of its own, so that its texts and controls are read one by one.
// In the browser that would put it out of the keyboard's reach.
const reading = Platform.OS === 'web' ? undefined : { accessible: false };

export function Row({
  left,
  right,
  header,
  footer,
  children,
  clickable = false,
  separator,
  fullLeft,
  centerRight,
  list,
  strong,
  inverse,
  pointerEvents,
  rightItemStyle,
  style,
  ...surface
}: RowProps) {
  const theme = useTheme();
  const contentId = useId();
  // Browsers and Android read a row out as one element: by its label, then by what it shows.
  const label = clickable ? surface.accessibilityLabel : undefined;
  const described = Platform.OS === 'web' && Boolean(label);
  // Android would read a label of the whole row instead of the texts in it, so it gets one that stands among them.
  // That draws nothing, and would be left out if it could be.
  const labelledInside = Platform.OS === 'android' && Boolean(label);
  // Where the keyboard passes by, a switch in the row does the same, and no button may hold one.
  const button = surface.tabIndex === -1 ? ({ role: 'group' } as const) : wideButton;
  const look = [rowLook(theme, { list, strong, inverse }), clickable && styles.reachable, style];
  const content = (
    <>
      {labelledInside ? <View collapsable={false} accessibilityLabel={label} /> : null}
      {header ? <View style={[styles.line, styles.header]}>{header}</View> : null}
      <View
        nativeID={described ? contentId : undefined}
        style={[styles.line, pointerEvents && { pointerEvents }]}
      >
        {left ? <LeftItem fullLeft={fullLeft}>{left}</LeftItem> : null}
        {children || null}
        {right ? (
          <RightItem style={rightItemStyle} centerRight={centerRight} fullLeft={fullLeft}>
            {right}
          </RightItem>
        ) : null}
      </View>
      {footer ? <View style={[styles.line, styles.footer]}>{footer}</View> : null}
    </>
  );
  return (
    <>
      {(separator === 'top' || separator === 'both') && <HorizontalSeparator />}
      {clickable ? (
        <Touchable
          {...button}
          {...surface}
          {...reading}
          {...(described ? { 'aria-describedby': contentId } : undefined)}
          {...(labelledInside ? { accessibilityLabel: undefined } : undefined)}
          disabled={false}
          activeOpacity={0.2}
          style={look}
        >
          {content}
        </Touchable>
      ) : (
        // A disabled touchable would tell screen readers that the fields in it are disabled too.
        <View
          accessibilityLabel={surface.accessibilityLabel}
          testID={surface.testID}
          nativeID={surface.nativeID}
          onLayout={surface.onLayout}
          style={look}
        >
          {content}
        </View>
      )}
      {(separator === true || separator === 'bottom' || separator === 'both') && (
        <HorizontalSeparator />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // High enough for a thumb.
  reachable: { minHeight: 44, justifyContent: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  header: { paddingBottom: 4 },
  footer: { paddingTop: 4 },
});
