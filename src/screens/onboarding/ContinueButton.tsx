import { RoundedButton } from '../../components/buttons';
import { InverseText } from '../../components/text';
import { Colors } from '../../components/theme';

interface Props {
  text: string;
  disabled?: boolean;
  onPress: () => void;
}

/** Orange, or grey while an answer is missing. */
export function ContinueButton({ text, disabled = false, onPress }: Props) {
  const color = disabled ? Colors.slate._400 : Colors.fm_orange;
  return (
    <RoundedButton
      accessibilityLabel="Continue"
      disabled={disabled}
      color={color}
      style={{ backgroundColor: color }}
      onPress={onPress}
    >
      <InverseText style={{ fontWeight: '700' }}>{text}</InverseText>
    </RoundedButton>
  );
}
