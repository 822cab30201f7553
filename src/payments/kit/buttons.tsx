import type { StyleProp, TextStyle } from 'react-native';
import { TailwindColors } from '../../assets/theme/palettes';
import { Button, type ButtonProps } from '../../components/buttons';
import { Text } from '../../components/text';
import { styled, useTheme } from '../../components/theme';
import { feesColor } from './texts';

interface PaymentsButtonProps extends ButtonProps {
  title: string;
  /** Of the label, and of the border if there is one. */
  color?: string;
  backgroundColor?: string;
  hasBorder?: boolean;
  textStyle?: StyleProp<TextStyle>;
}

export function PaymentsButton({
  title,
  color,
  backgroundColor,
  hasBorder,
  textStyle,
  style,
  ...button
}: PaymentsButtonProps) {
  const theme = useTheme();
  return (
    <Button
      flex
      {...button}
      style={[
        { backgroundColor: backgroundColor ?? theme.colorPrimary, borderRadius: 4 },
        hasBorder && color ? { borderWidth: 1, borderColor: color } : undefined,
        style,
      ]}
    >
      <Text color={color ?? theme.text.inverse} style={textStyle}>
        {title}
      </Text>
    </Button>
  );
}

export const AddFeesButton = styled(
  Button,
  (_theme, { isMarkingUpPaymentFees }: { isMarkingUpPaymentFees?: boolean }) => ({
    backgroundColor: isMarkingUpPaymentFees ? TailwindColors.grey._0 : feesColor,
    borderRadius: 4,
  }),
  ['isMarkingUpPaymentFees'],
);

export const LinkButton = styled(Button, {
  backgroundColor: TailwindColors.grey._0,
  borderColor: feesColor,
  borderRadius: 4,
  borderWidth: 1,
});

/** At the right of a provider's tile, in line with its edge. */
export const OnboardCTA = styled(Button, { padding: 0 });
