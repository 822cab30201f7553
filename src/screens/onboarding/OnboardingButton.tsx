import { RoundedButton } from '../../components/buttons';
import { OnboardingText } from '../../components/text';
import { Colors, TailwindColors } from '../../components/theme';

interface Props {
  isPrimary?: boolean;
  message: string;
  accessibilityLabel: string;
  action: () => void;
}

export function OnboardingButton({ isPrimary, message, accessibilityLabel, action }: Props) {
  const color = isPrimary ? Colors.fm_orange : TailwindColors.grey._0;
  return (
    <RoundedButton
      accessibilityLabel={accessibilityLabel}
      color={color}
      style={{ backgroundColor: color }}
      onPress={action}
    >
      <OnboardingText
        style={{ fontWeight: '700' }}
        color={isPrimary ? TailwindColors.grey._0 : TailwindColors.blue._700}
      >
        {message}
      </OnboardingText>
    </RoundedButton>
  );
}
