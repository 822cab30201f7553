import { useIsFocused } from '@react-navigation/native';
import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { Platform, type ScrollView, StyleSheet, View } from 'react-native';
import {
  OnboardingV2Background,
  ScreenScrollView,
  StatusBar,
  WhiteScreenBackground,
} from '../../../components/containers';

interface Props {
  accessibilityLabel: string;
  children: ReactNode;
  /** Stays at the foot of the page, however long its content. */
  footer?: ReactNode;
  /** Something may open under the last field: scrolls there when it does. */
  followsGrowth?: boolean;
}

/** Shows the end of a page that has grown while it was used. */
function useFollowedGrowth() {
  const view = useRef<ComponentRef<typeof ScrollView>>(null);
  const height = useRef<number>(undefined);
  return {
    ref: view,
    onContentSizeChange(_width: number, next: number) {
      if (height.current !== undefined && next > height.current) view.current?.scrollToEnd();
      height.current = next;
    },
  };
}

/** Pages beside the shown one stay in a browser's document, where the Tab key would reach their fields. */
function useUnreachableWhileAside() {
  const page = useRef<ComponentRef<typeof View>>(null);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (Platform.OS === 'web' && page.current) {
      (page.current as unknown as HTMLElement).inert = !isFocused;
    }
  }, [isFocused]);
  return page;
}

/** The white page of one question. */
export function StepPage({ accessibilityLabel, children, footer, followsGrowth }: Props) {
  const page = useUnreachableWhileAside();
  const growth = useFollowedGrowth();
  return (
    <View ref={page} style={styles.fill}>
      <WhiteScreenBackground
        edges={['left', 'right']}
        accessibilityLabel={accessibilityLabel}
        testID={accessibilityLabel}
      >
        <StatusBar barStyle="dark-content" backgroundColor="#ffffff" />
        <ScreenScrollView
          {...(followsGrowth && growth)}
          style={styles.white}
          contentContainerStyle={styles.content}
        >
          <OnboardingV2Background style={styles.page}>
            <View style={styles.column}>{children}</View>
          </OnboardingV2Background>
        </ScreenScrollView>
        {footer ? <View style={styles.footer}>{footer}</View> : null}
      </WhiteScreenBackground>
    </View>
  );
}

/** Lines of text on a tablet are no longer than on a phone. */
export const stepColumn = { width: '100%', maxWidth: 480, alignSelf: 'center' } as const;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  white: { backgroundColor: '#ffffff' },
  content: { flexGrow: 1 },
  page: { borderWidth: 0, paddingBottom: 24 },
  column: { ...stepColumn, flexGrow: 1 },
  footer: { ...stepColumn, maxWidth: 540, paddingHorizontal: 30, paddingTop: 8, gap: 12 },
});
