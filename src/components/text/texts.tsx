import { TailwindColors } from '../../assets/theme/palettes';
import type { Theme } from '../../assets/theme/themes';
import { textOf } from './baseText';

const body = (theme: Theme) => ({ color: theme.text.primary, fontSize: theme.text.size.medium });
const secondary = (theme: Theme) => ({
  color: theme.text.secondary,
  fontSize: theme.text.size.small,
});
const inverse = (theme: Theme) => ({ ...body(theme), color: theme.text.inverse });
const link = (theme: Theme) => ({ ...body(theme), color: theme.text.link });
const bold = { fontWeight: 'bold' } as const;

export const Text = textOf(body);
export const BoldText = textOf(theme => ({ ...body(theme), ...bold }));
export const ExtraBoldText = textOf(theme => ({ ...body(theme), fontWeight: '900' }));
export const SecondaryText = textOf(secondary);
export const LargeSecondaryText = textOf(theme => ({
  ...secondary(theme),
  fontSize: theme.text.size.medium,
}));
export const BoldSecondaryText = textOf(theme => ({ ...secondary(theme), ...bold }));
export const TextSmall = textOf(theme => ({ ...body(theme), fontSize: theme.text.size.small }));
export const BoldTextSmall = textOf(theme => ({
  ...body(theme),
  fontSize: theme.text.size.small,
  ...bold,
}));
export const LargeText = textOf((theme, options) => ({
  color: theme.text.primary,
  fontSize: theme.text.size.large,
  fontWeight: options.bold ? 'bold' : 'normal',
}));
/** As dark as secondary text: the classic theme's placeholder colour is too pale for words. */
export const PlaceholderText = textOf(theme => ({ ...body(theme), color: theme.text.secondary }));

export const InverseText = textOf(inverse);
export const LargeInverseText = textOf(theme => ({
  ...inverse(theme),
  fontSize: theme.text.size.large,
}));
export const ExtraLargeInverseText = textOf(theme => ({
  ...inverse(theme),
  fontSize: theme.text.size.extraLarge,
}));
export const HeavyBoldInverseText = textOf(theme => ({ ...inverse(theme), fontWeight: '900' }));
export const InverseSecondaryText = textOf(theme => ({
  ...inverse(theme),
  fontSize: theme.text.size.small,
  opacity: 0.85,
}));

export const LinkText = textOf(link);
export const InverseLinkText = textOf(theme => ({
  ...inverse(theme),
  textDecorationLine: 'underline',
}));
/** Its colour comes from the caller's style. */
export const ColorText = textOf(theme => ({ fontSize: theme.text.size.medium }));
export const OutlineButtonText = textOf(theme => ({
  color: theme.colorPrimary,
  fontSize: theme.text.size.medium,
  fontWeight: '600',
}));

export const FieldLabel = textOf(theme => ({
  ...body(theme),
  fontWeight: theme.text.label.fontWeight,
  marginRight: 8,
}));
export const InputText = textOf(theme => ({
  color: theme.text.primary,
  fontSize: theme.text.size.small,
  fontWeight: '500',
}));

export const OnboardingTitle = textOf(theme => ({
  color: theme.text.primary,
  fontSize: 26,
  lineHeight: 32,
  fontWeight: 'bold',
}));
export const OnboardingText = textOf(theme => ({ ...body(theme), lineHeight: 22 }));
export const OnboardingLargeText = textOf((theme, options) => ({
  color: theme.text.primary,
  fontSize: 20,
  lineHeight: 27,
  fontWeight: options.bold ? 'bold' : 'normal',
}));
export const OnboardingLargeSecondaryText = textOf(theme => ({
  color: theme.text.secondary,
  fontSize: 18,
  lineHeight: 25,
}));
export const OnboardingSmallSecondaryText = textOf(() => ({
  color: TailwindColors.grey._500,
  fontSize: 13,
  lineHeight: 18,
}));
