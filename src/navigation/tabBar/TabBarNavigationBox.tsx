import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { redesignNavigationIconsMap } from '../../components/icons';
import { shrinkToFit } from '../../components/text';
import { AppTheme } from '../../components/theme';
import { PlatformValue } from '../../platform/platformHelpers';

export type TabIconName = keyof typeof redesignNavigationIconsMap;

/** Letters in the names of most tabs. */
const USUAL_LENGTH = 8;

type ButtonProps = {
  testID: string;
  title: string;
  focused: boolean;
  onPress: () => void;
  children: ReactNode;
};

/** One place of the bar: an icon over its name. */
export const TabBarButton = ({ testID, title, focused, onPress, children }: ButtonProps) => (
  <Pressable
    testID={testID}
    role="tab"
    aria-selected={focused}
    accessibilityLabel={title}
    onPress={onPress}
    // A long name takes some room of the short ones.
    style={[tabBarStyles.box, { flex: Math.max(title.length, USUAL_LENGTH) }]}
  >
    {children}
    <Text
      // Bold letters need more room, so they are measured anew.
      key={String(focused)}
      ref={shrinkToFit}
      numberOfLines={1}
      adjustsFontSizeToFit
      allowFontScaling={false}
      style={[styles.title, focused && styles.focusedTitle]}
    >
      {title}
    </Text>
  </Pressable>
);

type BoxProps = {
  routeName: string;
  iconName: TabIconName;
  localizedTitle: string;
  focused: boolean;
  handleTabPress: () => void;
};

export function TabBarNavigationBox({
  routeName,
  iconName,
  localizedTitle,
  focused,
  handleTabPress,
}: BoxProps) {
  const TabIcon = redesignNavigationIconsMap[iconName];
  return (
    <TabBarButton
      testID={`${routeName.toLowerCase()}TabBar`}
      title={localizedTitle}
      focused={focused}
      onPress={handleTabPress}
    >
      <TabIcon focused={focused} testID={`new${iconName}tabbar`} />
    </TabBarButton>
  );
}

export const tabBarStyles = StyleSheet.create({
  box: {
    flex: USUAL_LENGTH,
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 2,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: AppTheme.border,
  },
});

const styles = StyleSheet.create({
  title: { fontSize: 11, color: '#393939', fontWeight: PlatformValue('400', 'normal') },
  focusedTitle: { color: AppTheme.colorPrimary, fontWeight: PlatformValue('500', 'bold') },
});
