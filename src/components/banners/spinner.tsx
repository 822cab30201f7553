import { ActivityIndicator, type ActivityIndicatorProps, View } from 'react-native';
import { appMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { styled } from '../theme/styled';
import { useTheme } from '../theme/theme';

export const ActivityIndicatorContainer = styled(View, {
  width: 40,
  height: 40,
  alignItems: 'center',
  justifyContent: 'center',
});

/** The platform's spinner, with a name for screen readers. */
export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator
    accessibilityLabel={staticIntl.formatMessage(appMessages.loading)}
    {...props}
  />
);

export const Indicator = (props: ActivityIndicatorProps) => (
  <Spinner size={40} color={useTheme().brandOrange} testID="Indicator" {...props} />
);

export const ActivityContainer = styled(View, theme => ({
  flexDirection: 'column',
  alignItems: 'center',
  justifyContent: 'space-evenly',
  backgroundColor: theme.background.white,
  padding: 16,
  borderRadius: 8,
}));
export const OverlayView = styled(View, {
  position: 'absolute',
  top: 0,
  right: 0,
  bottom: 0,
  left: 0,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: 'transparent',
});
