import {
  Image,
  Pressable,
  ScrollView,
  type StyleProp,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import type { ImageSourcePropType } from 'react-native';
import { Text } from '../text/texts';
import { styled } from '../theme/styled';
import { cardWidth, isSmallerDevice, widestCard } from './size';

export const BaseModalContainer = styled(View, theme => ({
  flexDirection: 'column',
  backgroundColor: theme.background.white,
  borderRadius: 10,
  overflow: 'hidden',
  width: cardWidth,
  // The window of a browser may have become narrower since.
  maxWidth: `${100 * widestCard}%`,
  // A long text scrolls before the buttons leave the screen.
  maxHeight: '90%',
}));
export const BaseModalIconContainer = styled(View, {
  flexDirection: 'row',
  justifyContent: 'flex-end',
  padding: 20,
  paddingBottom: 0,
  // The cross reaches over what follows.
  zIndex: 1,
});
/** As large as a finger needs, without moving the cross. */
export const BaseModalIconInnerContainer = styled(Pressable, { padding: 16, margin: -16 });

export const BaseModalTitleContainer = styled(
  View,
  isSmallerDevice
    ? { paddingVertical: 10, paddingHorizontal: 12 }
    : { paddingVertical: 20, paddingHorizontal: 24 },
);
export const BaseModalTitleText = styled(Text, theme => ({
  color: theme.text.primary,
  fontWeight: '600',
  fontSize: 18,
  textAlign: 'left',
}));

interface BaseModalTitleProps {
  title: string;
  accessibilityLabel?: string;
  containerStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
}
export const BaseModalTitle = ({
  title,
  accessibilityLabel,
  containerStyle,
  titleStyle,
}: BaseModalTitleProps) => (
  <BaseModalTitleContainer style={containerStyle}>
    <BaseModalTitleText role="heading" accessibilityLabel={accessibilityLabel} style={titleStyle}>
      {title}
    </BaseModalTitleText>
  </BaseModalTitleContainer>
);

export const BaseModalContentsContainer = styled(View, theme => ({
  flexDirection: 'column',
  alignItems: 'center',
  width: '100%',
  backgroundColor: theme.background.white,
  flexShrink: 1,
}));
export const BaseModalContentView = styled(View, {
  flexDirection: 'column',
  alignItems: 'flex-start',
  alignSelf: 'stretch',
  gap: 20,
  padding: 24,
});
export const BaseModalScrollView = styled(ScrollView, { width: '100%' });

export const BaseModalText = styled(Text, theme => ({
  color: '#262626',
  fontWeight: '400',
  fontSize: theme.text.size.small,
  lineHeight: 21,
}));
export const BaseModalTextLeftAligned = styled(BaseModalText, { alignSelf: 'flex-start' });
export const BaseModalBodyText = styled(
  BaseModalTextLeftAligned,
  (_theme, { color, bold }: { color?: string; bold?: boolean }) => ({
    color: color || '#454545',
    letterSpacing: -0.028,
    ...(bold ? { fontWeight: 'bold' } : undefined),
  }),
  ['color', 'bold'],
);
export const BaseModalLinkText = styled(BaseModalText, theme => ({ color: theme.text.link }));
export const BaseModalFooterText = styled(BaseModalText, { fontSize: 12, lineHeight: 12 });
export const BaseModalFooterLinkText = styled(BaseModalLinkText, { fontSize: 12 });
export const BaseModalSpacer = styled(
  View,
  (_theme, { height }: { height?: number }) => ({ height }),
  ['height'],
);

export const BaseModalImageContainer = styled(View, {
  marginTop: 0,
  marginHorizontal: 10,
  marginBottom: 30,
});
export const BaseImage = styled(Image, { maxWidth: '100%' });

interface BaseModalImageProps {
  source: ImageSourcePropType;
  containerStyle?: StyleProp<ViewStyle>;
}
export const BaseModalImage = ({ source, containerStyle }: BaseModalImageProps) => (
  <BaseModalImageContainer style={containerStyle}>
    <BaseImage source={source} />
  </BaseModalImageContainer>
);

export const BulletListView = styled(View, {
  flexDirection: 'row',
  alignItems: 'flex-start',
  gap: 10,
  flexWrap: 'wrap',
  width: '100%',
});
export const BulletListText = styled(BaseModalText, { flex: 1 });

export const BaseModalFooterContainer = styled(View, {
  flexDirection: 'column',
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: '#e5e7eb',
  paddingVertical: 16,
  paddingHorizontal: 24,
  gap: 10,
});
export const BaseModalButtonsContainer = styled(View, {
  flexDirection: 'row',
  justifyContent: 'space-between',
  backgroundColor: '#e5e7eb',
  gap: 10,
});
