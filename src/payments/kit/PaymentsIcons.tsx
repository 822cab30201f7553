import { View } from 'react-native';
import { AmericanExpressIcon, BankIcon, MasterCardIcon, PayPalIcon, VisaIcon } from './brands';
import { useIsPaypalVStripeVariantFlagEnabled } from './flags';

/** The payment brands that clients can pay with, in one row. */
export function PaymentsIcons({ gap = 10 }: { gap?: number }) {
  const hasBank = useIsPaypalVStripeVariantFlagEnabled();
  const style = { marginHorizontal: gap / 3 };
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center' }}>
      <VisaIcon style={style} />
      <MasterCardIcon style={style} />
      <AmericanExpressIcon style={style} />
      {hasBank ? <BankIcon style={style} /> : null}
      <PayPalIcon style={style} />
    </View>
  );
}
