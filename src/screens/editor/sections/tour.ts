import type { ViewStyle } from 'react-native';

/** The steps of the first-invoice guide, in their order. */
export const OnboardSteps = { SelectClient: 'SelectClient', SelectItem: 'SelectItem' } as const;
export type OnboardSteps = (typeof OnboardSteps)[keyof typeof OnboardSteps];

const stepOfSection: Record<string, OnboardSteps> = {
  'tour-client-info': OnboardSteps.SelectClient,
  'tour-item-list': OnboardSteps.SelectItem,
};

// The guide's overlay lies at 10.
const above = { zIndex: 12 } satisfies ViewStyle;
const beneath = { zIndex: 0 } satisfies ViewStyle;

/** Lifts the section that the guide points at over its overlay. Without a guide no section is styled. */
export function invoiceTourStyle(
  step: OnboardSteps | undefined,
  tags: readonly string[],
): ViewStyle | undefined {
  if (!step) return undefined;
  return tags.some(tag => tag === step || stepOfSection[tag] === step) ? above : beneath;
}
