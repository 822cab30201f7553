import type { GlyphName } from '../icons/Icon';
import { FabButton } from './FabButton';

export interface FabProps {
  iconName: GlyphName;
  accessibilityLabel?: string;
  testID?: string;
  onPress?: () => void;
}

/** The round button over the bottom right corner; the last child of the screen's container. */
export const Fab = (props: FabProps) => <FabButton position="absolute" {...props} />;
