/*
 * Defines the text styles and link colours that payment screens, tiles and prompts share. Most
 * styles start from a common text component and take sizes and colours from the theme, while fixed
 * hex values mark colours that don't follow it. Some styles build on others here, so a change to a
 * base such as TextSmall12 or ModalBodyText also reaches what is derived from it.
 */
import { TailwindColors } from '../../assets/theme/palettes';
import { BaseModalTextLeftAligned } from '../../components/modals';
import {
  LinkText as KitLinkText,
  SecondaryText,
  Text,
  type TextProps,
} from '../../components/text';
import { styled } from '../../components/theme';
import { PlatformValue } from '../../platform/platformHelpers';

/** What the user can do about fees in a document. */
export const feesColor = '#445ede';
/** A link inside the text of a prompt. */
export const promptLinkColor = '#057bff';

/**
 * The requested weight is used on iOS and 'bold' elsewhere. The const assertion keeps 'bold' a
 * literal type, which a fontWeight needs; a plain string wouldn't fit.
 */
const onIosOtherwiseBold = (weight: '500' | '600') => PlatformValue(weight, 'bold' as const);

export const TextSmall12 = styled(Text, theme => ({
  fontSize: theme.text.size.small12,
  lineHeight: 18,
}));
export const LinkTextSmall12 = styled(TextSmall12, theme => ({ color: theme.text.link }));

/**
 * Aligns left unless told otherwise. The list at the end names the prop that the style function
 * reads, so the two have to change together.
 */
export const SecondaryTextSmall11 = styled(
  Text,
  ({ text }, { textAlign = 'left' }: { textAlign?: 'left' | 'center' | 'right' }) => ({
    color: text.secondary,
    fontSize: text.size.small11,
    textAlign,
  }),
  ['textAlign'],
);

/**
 * The common link under this module's own name, so payment code can take its link styles from one
 * place.
 */
export const LinkText = KitLinkText;
export const LinkTextSmall11 = styled(LinkText, theme => ({ fontSize: theme.text.size.small11 }));

/** The word that says what a press on a tile does. */
export const BoldedLink = styled(Text, theme => ({
  color: '#256eeb',
  fontSize: theme.text.size.small,
  fontWeight: '600',
}));

export const LearnMoreText = styled(SecondaryText, { lineHeight: 21 });
export const TrustStatementText = styled(Text, theme => ({
  fontSize: theme.text.size.small,
  fontWeight: onIosOtherwiseBold('500'),
  lineHeight: 24,
}));
export const PaymentsOnboardText = styled(Text, theme => ({
  color: theme.text.primary,
  fontSize: theme.text.size.small,
  fontWeight: '400',
  lineHeight: 21,
  maxWidth: '89%',
}));

export const PaddedAccountDetailsText = styled(Text, theme => ({
  color: '#757575',
  fontSize: theme.text.size.small,
  lineHeight: 18,
}));
/**
 * Inherits colour, size and line height from the details text and differs only in weight, so label
 * and value stay alike when the base changes.
 */
export const PaddedAccountDetailsLabelText = styled(PaddedAccountDetailsText, {
  fontWeight: onIosOtherwiseBold('600'),
});

export const ManagePaymentSettingsText = styled(Text, theme => ({
  color: theme.text.primary,
  fontSize: theme.text.size.medium,
}));
export const SmallGreenText = styled(Text, theme => ({
  color: '#15803d',
  fontSize: theme.text.size.small,
}));

export const SurchargeLinkButtonText = styled(Text, {
  color: feesColor,
  flexShrink: 1,
  textAlign: 'center',
});
/**
 * A missing isMarkingUpPaymentFees counts as false and gives the grey; only a true value turns the
 * text green.
 */
export const AddFeesButtonText = styled(
  Text,
  (_theme, { isMarkingUpPaymentFees }: { isMarkingUpPaymentFees?: boolean }) => ({
    color: isMarkingUpPaymentFees ? '#23AD71' : TailwindColors.grey._0,
    textAlign: 'center',
    width: '100%',
  }),
  ['isMarkingUpPaymentFees'],
);
/**
 * The hidden overflow matters for the rounded corners: on iOS the background of a text is
 * otherwise drawn square despite the radius. Not shrinking keeps the badge whole beside a long
 * neighbour.
 */
export const BadgeText = styled(Text, theme => ({
  backgroundColor: theme.colorPrimary,
  borderRadius: 10,
  color: theme.text.inverse,
  fontSize: theme.text.size.small11,
  flexShrink: 0,
  overflow: 'hidden',
  paddingHorizontal: 6,
  textAlign: 'center',
}));

/**
 * The default grey applies only when no colour is passed, so a caller can recolour a single text.
 */
export const ModalBodyText = styled(
  BaseModalTextLeftAligned,
  (_theme, { color = '#454545' }: Pick<TextProps, 'color'>) => ({ color }),
);
export const ModalBodyBoldText = styled(ModalBodyText, { fontWeight: '700' });
/**
 * Starts from the modal's base text and not from ModalBodyText, so it doesn't get that grey
 * default.
 */
export const ModalBody2Text = styled(BaseModalTextLeftAligned, { fontSize: 11, lineHeight: 13 });
