import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { Platform, Text } from 'react-native';
import { shrinkToFit } from '../components/text';
import { AppTheme } from '../components/theme';
import type { DocTypes } from '../domain/docTypes';
import { PlatformValue } from '../platform/platformHelpers';

// Phones draw the title themselves.
const headerTitle = Platform.select({
  web: ({ children, tintColor }: { children: string; tintColor?: string }) => (
    <Text
      key={children}
      ref={shrinkToFit}
      role="heading"
      aria-level={1}
      numberOfLines={1}
      style={{ color: tintColor, fontSize: 18 }}
    >
      {children}
    </Text>
  ),
});

/** How every stack of the app looks and moves. */
export const stackNavigatorConfig = () => ({
  screenOptions: {
    headerTitle,
    headerTitleStyle: { color: AppTheme.text.inverse },
    headerTintColor: AppTheme.text.inverse,
    headerTitleAlign: 'center',
    headerStyle: { backgroundColor: AppTheme.colorPrimary },
    headerShadowVisible: false,
    gestureEnabled: false,
    contentStyle: { backgroundColor: AppTheme.background.screen },
    animation: PlatformValue('slide_from_right', 'none'),
  } satisfies NativeStackNavigationOptions,
});

/** The same for the stack of one kind of document; its first screen is told the kind. */
export const getStackNavigatorConfigForDocType = (docType: DocTypes) => ({
  ...stackNavigatorConfig(),
  initialParams: { docType },
});
