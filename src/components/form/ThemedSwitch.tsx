import { Switch, type SwitchProps } from 'react-native';
import { useTheme } from '../theme/theme';

// The browser's switch has a colour of its own for the thumb when on.
const activeThumb = { activeThumbColor: '#ffffff' } as object;

export function ThemedSwitch(props: SwitchProps) {
  const theme = useTheme();
  return (
    <Switch
      trackColor={{ true: theme.colorPrimary, false: theme.border }}
      thumbColor={theme.background.white}
      {...activeThumb}
      {...props}
    />
  );
}
