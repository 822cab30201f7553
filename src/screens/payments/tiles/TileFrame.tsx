/*
 * Draws the box that a payment provider's tile is made of, with the small controls and icons that
 * go into it. The logo and an optional icon stand on the left and the control on the right, with
 * the description and bottom content below them in the same pressable box. Nothing here holds
 * state: what shows comes in through props, and a press goes straight to the caller's handler.
 * Without a handler both the box and a TileSwitch are disabled.
 */
import type { ReactNode } from 'react';
import { Platform } from 'react-native';
import { HorizontalSeparator, Spacer } from '../../../components/containers';
import { KeptFromRow, ThemedSwitch } from '../../../components/form';
import { ExclamationIcon, Icon } from '../../../components/icons';
import { Colors } from '../../../assets/theme/palettes';
import type { PaymentProvider } from '../../../payments/accounts/paymentsEvents';
import { OnboardCTA } from '../../../payments/kit/buttons';
import { BoldedLink } from '../../../payments/kit/texts';
import {
  PaymentImageContainer,
  PaymentsOnboardBoxRow,
  PaymentsOnboardBoxView,
} from '../../../payments/kit/views';

export interface BaseBoxProps {
  icon?: ReactNode;
  /** The control on the right. It does the same as a press anywhere on the box. */
  actionElement: ReactNode;
  onPress?: () => void;
  description?: ReactNode;
  /**
   * Draws a line under the box, outside its pressable area, for tiles that have a strip below.
   */
  separator?: boolean;
  bottomContent?: ReactNode;
}

// Keyboards and screen readers use the control; a button around a button would confuse them.
const onlyForPointers =
  Platform.OS === 'web' ? ({ role: undefined, tabIndex: -1 } as const) : { accessible: false };

/**
 * The optional parts are tested with a ternary, so a falsy node such as 0 or an empty string gives
 * null instead of loose text outside a text element.
 */
export const TileFrame = ({
  logo,
  icon,
  actionElement,
  onPress,
  description,
  separator,
  bottomContent,
}: BaseBoxProps & { logo: ReactNode }) => (
  <>
    <PaymentsOnboardBoxView {...onlyForPointers} disabled={!onPress} onPress={onPress}>
      <PaymentsOnboardBoxRow
        centerRight
        left={
          <PaymentImageContainer>
            {logo}
            {icon ? (
              <>
                <Spacer horizontal />
                {icon}
              </>
            ) : null}
          </PaymentImageContainer>
        }
        right={<KeptFromRow>{actionElement}</KeptFromRow>}
      />
      {description ? (
        <>
          <Spacer />
          {description}
        </>
      ) : null}
      {bottomContent ? (
        <>
          <Spacer size={0.5} />
          {bottomContent}
        </>
      ) : null}
    </PaymentsOnboardBoxView>
    {separator ? <HorizontalSeparator /> : null}
  </>
);

export const AttentionIcon = () => (
  <ExclamationIcon width={20} height={20} color={Colors.orange._500} />
);
export const WaitingIcon = () => <Icon name="clock2" size={18} color={Colors.grey._600} />;
export const AcceptingIcon = () => <Icon name="solid-check-circle" size={18} color="#22C55E" />;

interface ControlProps {
  provider: PaymentProvider;
  onPress?: () => void;
}

/** Shows what is stored; a press only asks for a change. */
export const TileSwitch = ({
  provider,
  isOn = false,
  onPress,
}: ControlProps & { isOn?: boolean }) => (
  <ThemedSwitch
    accessibilityLabel={provider}
    value={isOn}
    disabled={!onPress}
    onValueChange={onPress}
  />
);

/**
 * With the provider Stripe and the text Fix the label reads "Stripe: Fix", which tells the links
 * of two providers apart when both are on screen.
 */
export const TileLink = ({ provider, text, onPress }: ControlProps & { text: string }) => (
  <OnboardCTA accessibilityLabel={`${provider}: ${text}`} onPress={onPress}>
    <BoldedLink>{text}</BoldedLink>
  </OnboardCTA>
);
