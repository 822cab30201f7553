import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { AppTheme } from '../components/theme';
import type { DocTypes } from '../domain/docTypes';
import { PlatformValue } from '../platform/platformHelpers';

/** How every stack of the app looks and moves. */
export const stackNavigatorConfig = () => ({
  screenOptions: {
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
