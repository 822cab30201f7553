import type { StyleProp, ViewStyle } from 'react-native';
import { ActivityContainer, ActivityIndicatorContainer, Indicator, OverlayView } from './spinner';

/** A spinner over the whole parent while a screen loads. */
export const LoaderOverlay = ({
  overlayViewStyle,
}: {
  overlayViewStyle?: StyleProp<ViewStyle>;
}) => (
  <OverlayView
    accessibilityLabel="loading content"
    role="progressbar"
    style={[{ backgroundColor: 'white' }, overlayViewStyle]}
  >
    <ActivityContainer>
      <ActivityIndicatorContainer>
        <Indicator />
      </ActivityIndicatorContainer>
    </ActivityContainer>
  </OverlayView>
);

/** The same spinner over what stays visible, while an action runs. */
export const LoadingIndicatorPrompt = () => (
  <LoaderOverlay overlayViewStyle={{ backgroundColor: 'transparent', zIndex: 999 }} />
);
