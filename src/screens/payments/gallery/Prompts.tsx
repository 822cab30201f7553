/*
 * Offers a button for each value of PromptName, and separately mounts the components that show
 * prompts. The two halves share no props or React state: a press only sets the prompt's state in
 * paymentsStore. Both have to be on the page for a press to show something.
 */
import { StyleSheet, View } from 'react-native';
import { SecondaryButton } from '../../../components/buttons';
import { Section, SectionTitleText } from '../../../components/containers';
import { ModalManagerContextProvider } from '../../../components/modals';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { PromptName } from '../../../payments/accounts/promptTriggers';
import { PaymentsPrompts, PaymentsReminderModal } from '../../../payments/prompts';

/** Raises each prompt; the onboarding ones follow the chosen accounts. */
export const Prompts = () => (
  <Section style={styles.padded}>
    <SectionTitleText>Prompts</SectionTitleText>
    <View style={styles.wrap}>
      {Object.values(PromptName).map(name => (
        <SecondaryButton key={name} onPress={() => void paymentsStore.setPromptState(name, true)}>
          {name}
        </SecondaryButton>
      ))}
    </View>
  </Section>
);

/**
 * Kept out of Prompts so that the page can mount it beside the scrolling content, not within it.
 */
export const PromptHost = () => (
  <ModalManagerContextProvider>
    <PaymentsReminderModal />
    <PaymentsPrompts />
  </ModalManagerContextProvider>
);

const styles = StyleSheet.create({
  padded: { padding: 12, gap: 12 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
});
