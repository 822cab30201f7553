import type { ReactNode } from 'react';
import type { ViewStyle } from 'react-native';

export interface DialogLayerProps {
  children: ReactNode;
  /** Escape, the back key, or a press outside; without it the dialog stays until answered. */
  onDismiss?: () => void;
  role?: 'dialog' | 'alertdialog';
  label?: string;
  /** Where the content stands; centred when not given. */
  placement?: Pick<ViewStyle, 'justifyContent' | 'alignItems' | 'padding'>;
  /** Whether what lies behind is dimmed; it is unless told otherwise. */
  isDimmed?: boolean;
  testID?: string;
}
