import { cloneElement, type ReactElement, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Colors, TailwindColors } from '../../assets/theme/palettes';
import { wideButton } from '../buttons/wideButton';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { BoldText, TextSmall } from '../text/texts';
import { styled } from '../theme/styled';
import { useTheme } from '../theme/theme';

export type BannerVariant = 'success' | 'warning' | 'danger';
type Gutter = 'regular' | 'tight';
type BannerIcon = ReactElement<{ color?: string }>;

export interface BannerProps {
  variant?: BannerVariant;
  title?: string;
  body?: string;
  leftIcon?: BannerIcon;
  rightIcon?: BannerIcon;
  containerStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  bodyStyle?: StyleProp<TextStyle>;
  rounded?: boolean;
  gutter?: Gutter;
  onPress?: () => void;
  disabled?: boolean;
  testID?: string;
}

interface BannerColors {
  ground: string;
  left?: string;
  right?: string;
  title?: string;
}
const byVariant: Record<BannerVariant, BannerColors> = {
  success: {
    ground: TailwindColors.green._50,
    left: TailwindColors.green._800,
    right: TailwindColors.green._800,
    title: Colors.green._800,
  },
  warning: {
    ground: TailwindColors.yellow._50,
    left: TailwindColors.yellow._600,
    right: TailwindColors.yellow._700,
    title: TailwindColors.yellow._800,
  },
  danger: {
    ground: TailwindColors.red._50,
    left: Colors.red._700,
    right: Colors.red._900,
    title: Colors.red._900,
  },
};
const plain: BannerColors = { ground: Colors.amber._50 };

export const BannerInnerContainer = styled(
  Touchable,
  ({ banner }, { gutter = 'regular' }: { gutter?: Gutter }) => ({
    borderRadius: banner.borderRadius,
    marginVertical: banner.marginVertical[gutter],
    paddingVertical: 12,
    paddingHorizontal: 20,
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    gap: 4,
  }),
  ['gutter'],
);
export const BannerContainer = styled(View, ({ banner }) => ({
  paddingHorizontal: banner.container.padding,
}));

const tinted = (icon: BannerIcon | undefined, color: string | undefined) =>
  icon && color && !icon.props.color ? cloneElement(icon, { color }) : icon;

export function Banner({
  variant,
  title,
  body,
  leftIcon,
  rightIcon,
  containerStyle,
  titleStyle,
  bodyStyle,
  rounded,
  gutter,
  onPress,
  disabled,
  testID,
}: BannerProps) {
  const colors = (variant && byVariant[variant]) ?? plain;
  return (
    <BannerInnerContainer
      gutter={gutter}
      testID={testID}
      {...(onPress ? wideButton : { role: 'status' as const, tabIndex: -1 as const })}
      onPress={onPress}
      disabled={disabled}
      activeOpacity={onPress ? undefined : 1}
      style={[
        { backgroundColor: colors.ground },
        !onPress && styles.still,
        containerStyle,
        rounded && styles.rounded,
      ]}
    >
      <View style={styles.main}>
        {tinted(leftIcon, colors.left)}
        <View style={styles.texts}>
          {title ? (
            <BoldText color={colors.title} style={titleStyle}>
              {title}
            </BoldText>
          ) : null}
          <TextSmall style={bodyStyle}>{body}</TextSmall>
        </View>
      </View>
      {tinted(rightIcon, colors.right)}
    </BannerInnerContainer>
  );
}

/** Closes for as long as the screen stays; it comes back with the screen. */
export function DismissableBanner(props: BannerProps) {
  const [isDismissed, setDismissed] = useState(false);
  const { text } = useTheme();
  if (isDismissed) return null;
  return (
    <Banner
      {...props}
      rightIcon={
        <Icon
          name="close"
          size={12}
          color={text.primary}
          accessibilityLabel="Close"
          onPress={() => setDismissed(true)}
        />
      }
    />
  );
}

const styles = StyleSheet.create({
  still: { cursor: 'auto' },
  rounded: { borderRadius: 10 },
  main: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  texts: { flex: 1 },
});
