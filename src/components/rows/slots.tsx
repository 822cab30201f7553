import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { styled } from '../theme/styled';

export const LeftItem = styled(
  View,
  (_theme, { fullLeft }: { fullLeft?: boolean }) => ({
    ...(fullLeft ? undefined : { flex: 1, minWidth: 0 }),
    justifyContent: 'space-between',
    alignItems: 'flex-start',
    marginRight: 8,
  }),
  ['fullLeft'],
);

export const RightOuter = styled(
  View,
  (_theme, { fullLeft }: { fullLeft?: boolean }) => ({
    // A long text wraps before it runs over the left one.
    ...(fullLeft ? { flex: 1, minWidth: 0 } : { maxWidth: '65%' }),
    alignItems: 'flex-end',
    justifyContent: 'flex-start',
  }),
  ['fullLeft'],
);

export const RightInner = styled(
  View,
  (_theme, { centerRight }: { centerRight?: boolean }) => ({
    flexGrow: 1,
    maxWidth: '100%',
    alignItems: 'flex-end',
    justifyContent: centerRight ? 'center' : 'flex-start',
  }),
  ['centerRight'],
);

interface RightItemProps {
  fullLeft?: boolean;
  centerRight?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export function RightItem({ fullLeft, centerRight, style, children }: RightItemProps) {
  return (
    <RightOuter fullLeft={fullLeft} style={style}>
      <RightInner centerRight={centerRight}>{children}</RightInner>
    </RightOuter>
  );
}
