/*
 * Holds the styled containers that payment screens and prompts are built from: tiles, account
 * details, prompt bodies and payment method rows. They carry layout and colour only, with no state
 * or behaviour of their own. Several derive from another one here and override a single value, so
 * a change to the base spreads to them.
 */
import { View } from 'react-native';
import { Colors } from '../../assets/theme/palettes';
import { Touchable } from '../../components/buttons';
import { Row, Section } from '../../components/containers';
import { BaseImage } from '../../components/modals';
import { Text } from '../../components/text';
import { styled } from '../../components/theme';

export const PaddedSection = styled(Section, { padding: 8 });
export const CenteredRow = styled(Row, { alignItems: 'center', justifyContent: 'center' });

/**
 * Takes the full width so that its content is centred across the whole parent and not just within
 * its own size.
 */
export const SurchargeLinkButtonContainer = styled(View, {
  alignItems: 'center',
  flexDirection: 'row',
  gap: 8,
  justifyContent: 'center',
  width: '100%',
});

// A provider's tile

export const PaymentsOnboardBoxView = styled(Touchable, {
  paddingHorizontal: 12,
  paddingVertical: 16,
});
/**
 * Clears the row's own padding, since PaymentsOnboardBoxView already pads a tile by 12 and 16;
 * both together would push the content inwards.
 */
export const PaymentsOnboardBoxRow = styled(Row, { paddingHorizontal: 0, paddingVertical: 0 });
export const PaymentImageContainer = styled(View, { alignItems: 'center', flexDirection: 'row' });

export const PaymentsBottomWarningSection = styled(Touchable, {
  backgroundColor: '#f3f4f6',
  gap: 4,
  paddingHorizontal: 12,
  paddingVertical: 8,
  width: '100%',
});
export const PaymentsBottomWarningText = styled(Text, {
  color: '#374151',
  fontSize: 14,
  lineHeight: 18,
  textAlign: 'left',
});

export const PaddedAccountDetails = styled(Section, {
  gap: 10,
  marginHorizontal: 0,
  paddingVertical: 4,
});
/**
 * Entries that don't fit move to a next line, and the gap of 10 then separates the lines as well
 * as the neighbours.
 */
export const PaddedAccountDetailsRow = styled(View, {
  flexDirection: 'row',
  flexWrap: 'wrap',
  gap: 10,
  justifyContent: 'flex-start',
});

// Prompts

export const PaymentsModalContentView = styled(View, {
  alignItems: 'flex-start',
  alignSelf: 'stretch',
  flexDirection: 'column',
  gap: 20,
  paddingHorizontal: 24,
  paddingVertical: 24,
});
/**
 * Overrides the vertical padding alone, 12 instead of 24; the horizontal padding of 24 and the gap
 * of 20 still come from the base.
 */
export const PaymentsEnablingModalContentView = styled(PaymentsModalContentView, {
  paddingVertical: 12,
});
export const PaymentsModalBulletListView = styled(View, { gap: 10 });
export const PaymentsOnboardingBaseModalImage = styled(BaseImage, { maxHeight: 191 });

// Payment methods

export const PaymentMethodDetails = styled(Section, { marginHorizontal: 6, marginVertical: 6 });
/**
 * Common colour, size and line height for the three texts below, which set only their weight.
 * Header and details are equal at present but have separate names, so either can change without
 * the other.
 */
export const PaymentMethodSelectorBaseText = styled(Text, {
  color: Colors.grey._600,
  fontSize: 14,
  lineHeight: 21,
});
export const PaymentMethodHeaderText = styled(PaymentMethodSelectorBaseText, { fontWeight: '400' });
export const PaymentMethodDescriptionText = styled(PaymentMethodSelectorBaseText, {
  fontWeight: '600',
});
export const PaymentMethodDetailsText = styled(PaymentMethodSelectorBaseText, {
  fontWeight: '400',
});

export const ManagePaymentSettingsContainer = styled(Touchable, {
  alignItems: 'center',
  flexDirection: 'row',
  justifyContent: 'space-between',
  padding: 12,
});
