/*
 * Draws rows of buttons that pick a sample state for each provider and a set of flags. The scene
 * belongs to the parent: a press builds a new Scene and hands it to onChange, and the component
 * neither keeps nor applies it. Applying is the work of play, which the parent has to call itself.
 */
import { StyleSheet, View } from 'react-native';
import { FilledButton, SecondaryButton } from '../../../components/buttons';
import { Section, SectionTitleText } from '../../../components/containers';
import { InverseText } from '../../../components/text';
import {
  paypalStates,
  setAccounts,
  setFlags,
  stripeStates,
} from '../../../payments/kit/sampleAccounts';

export interface Scene {
  paypal: string;
  stripe: string;
  flags: readonly string[];
}

const flagNames = [
  'paypal_v_stripe_variant',
  'paypal_unbranded_ach',
  'paypal_mobile_wallets',
  'mobile_visual_refresh',
];

/**
 * The gallery both plays this scene and starts its React state with it, so the buttons and the
 * sample accounts begin alike.
 */
export const firstScene: Scene = {
  paypal: 'accepting',
  stripe: 'accepting',
  flags: ['paypal_v_stripe_variant'],
};

export function play({ paypal, stripe, flags }: Scene): void {
  // 'payments_enabled' goes in with every scene and is not among the choices, so these buttons
  // can't switch it off.
  setFlags('payments_enabled', ...flags);
  setAccounts({ paypal, stripe });
}

interface ChoiceProps {
  title: string;
  choices: readonly string[];
  /**
   * A list even where one choice holds at a time: the providers pass one entry, the flags none or
   * several.
   */
  chosen: readonly string[];
  onChoose: (choice: string) => void;
}

const Choice = ({ title, choices, chosen, onChoose }: ChoiceProps) => (
  <View style={styles.wrap}>
    <SectionTitleText>{title}</SectionTitleText>
    {choices.map(choice => {
      // Shared by both looks, so a chosen button stays pressable; for a flag the second press
      // takes it out again.
      const props = { paddingVertical: 4, onPress: () => onChoose(choice) };
      return chosen.includes(choice) ? (
        <FilledButton key={choice} {...props}>
          <InverseText>{choice}</InverseText>
        </FilledButton>
      ) : (
        <SecondaryButton key={choice} {...props}>
          {choice}
        </SecondaryButton>
      );
    })}
  </View>
);

/** Puts the providers' accounts into a state; all pieces on the page follow. */
export const Accounts = ({
  scene,
  onChange,
}: {
  scene: Scene;
  /**
   * Gets a new scene object, with the old one left as it was. With flags ['a', 'b'], pressing 'a'
   * gives ['b'], and pressing it again gives ['b', 'a'].
   */
  onChange: (scene: Scene) => void;
}) => (
  <Section style={styles.padded}>
    <Choice
      title="PayPal"
      choices={Object.keys(paypalStates)}
      chosen={[scene.paypal]}
      onChoose={paypal => onChange({ ...scene, paypal })}
    />
    <Choice
      title="Stripe"
      choices={Object.keys(stripeStates)}
      chosen={[scene.stripe]}
      onChoose={stripe => onChange({ ...scene, stripe })}
    />
    <Choice
      title="Flags"
      choices={flagNames}
      chosen={scene.flags}
      onChoose={flag =>
        onChange({
          ...scene,
          flags: scene.flags.includes(flag)
            ? scene.flags.filter(name => name !== flag)
            : [...scene.flags, flag],
        })
      }
    />
  </Section>
);

const styles = StyleSheet.create({
  padded: { padding: 12, gap: 12 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, alignItems: 'center' },
});
