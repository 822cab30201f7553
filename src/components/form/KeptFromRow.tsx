import { View, type ViewProps } from 'react-native';

// In the browser a click on a control would go on to what it stands on and count there once more.
const keepFromRow = {
  onClick: (event: { stopPropagation(): void }) => event.stopPropagation(),
} as object;

/** Around a control on a row or box that reacts to presses itself. */
export const KeptFromRow = (props: ViewProps) => <View {...keepFromRow} {...props} />;
