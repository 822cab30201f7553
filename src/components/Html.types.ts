import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface HtmlHandle {
  scrollToTop(): void;
}

export interface HtmlProps {
  /** A whole page as text. It is shown without scripts. */
  html: string;
  /** The page shrinks itself to its frame; otherwise it is laid out wide and shrunk to fit here. */
  isScaledByPage?: boolean;
  /** It lies in a scroll view, and scrolls before that does. */
  isNested?: boolean;
  /** Its links open in the browser; otherwise they do nothing. */
  hasLinks?: boolean;
  onLoadStart?: () => void;
  onLoadEnd?: () => void;
  onError?: (error: Error) => void;
  accessibilityLabel?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<HtmlHandle>;
}
