/*
 * Lays out the building blocks of the payments screens in three sections: brands, buttons and
 * texts. Brands and texts are listed from the exports of their modules, so a new export turns up
 * without a change here, while the buttons are written out one by one. The brand loop passes no
 * sizes, so each picture has to draw itself without props; five of them then come again at a given
 * size. The fee button appears twice, first open to presses, then marked as added and disabled.
 */
import { StyleSheet, View } from 'react-native';
import { Section, SectionTitleText } from '../../../components/containers';
import * as brands from '../../../payments/kit/brands';
import {
  AddFeesButton,
  LinkButton,
  OnboardCTA,
  PaymentsButton,
} from '../../../payments/kit/buttons';
import { PaymentsIcons } from '../../../payments/kit/PaymentsIcons';
import * as texts from '../../../payments/kit/texts';
import { SurchargeLinkButtonContainer } from '../../../payments/kit/views';

/**
 * These four are taken out because the buttons section already shows them inside the buttons they
 * belong to. What remains is drawn by the loop at the end, each style around its own export name.
 * The loop passes over strings alone, so any other export of texts has to be a component that gets
 * by with children only.
 */
const { AddFeesButtonText, BadgeText, BoldedLink, SurchargeLinkButtonText, ...otherTexts } = texts;

/** What all payments screens are made of. */
export const KitPieces = () => (
  <>
    <Section style={styles.padded}>
      <SectionTitleText>Brands</SectionTitleText>
      <PaymentsIcons />
      <PaymentsIcons gap={20} />
      <View style={styles.wrap}>
        {Object.entries(brands).map(([name, Picture]) => (
          <Picture key={name} />
        ))}
        <brands.VisaIcon width={104} height={68} />
        <brands.AmericanExpressIcon width={104} height={68} />
        <brands.BankIcon width={104} height={68} />
        <brands.PayPalLogo width={270} height={66} />
        <brands.StripeLogo width={198} height={84} />
      </View>
    </Section>
    <Section style={styles.padded}>
      <SectionTitleText>Buttons</SectionTitleText>
      <View style={styles.row}>
        <PaymentsButton title="Connect PayPal account" />
        <PaymentsButton title="Not now" color="#256eeb" backgroundColor="#ffffff" hasBorder />
      </View>
      {[false, true].map(isMarkingUpPaymentFees => (
        <AddFeesButton
          key={`${isMarkingUpPaymentFees}`}
          isMarkingUpPaymentFees={isMarkingUpPaymentFees}
          disabled={isMarkingUpPaymentFees}
        >
          <AddFeesButtonText isMarkingUpPaymentFees={isMarkingUpPaymentFees}>
            {isMarkingUpPaymentFees ? '✓ Fees Added' : 'Add fees with mark up'}
          </AddFeesButtonText>
        </AddFeesButton>
      ))}
      <LinkButton>
        <SurchargeLinkButtonContainer>
          <SurchargeLinkButtonText>Surcharge</SurchargeLinkButtonText>
          <BadgeText>New</BadgeText>
        </SurchargeLinkButtonContainer>
      </LinkButton>
      <OnboardCTA>
        <BoldedLink>Finish Setup</BoldedLink>
      </OnboardCTA>
    </Section>
    <Section style={styles.padded}>
      <SectionTitleText>Texts</SectionTitleText>
      {Object.entries(otherTexts).map(([name, Style]) =>
        typeof Style === 'string' ? null : <Style key={name}>{name}</Style>,
      )}
    </Section>
  </>
);

const styles = StyleSheet.create({
  padded: { padding: 12, gap: 12 },
  row: { flexDirection: 'row', gap: 12 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, alignItems: 'center' },
});
