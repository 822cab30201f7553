import type { ComponentType, ReactNode } from 'react';
import type { PassingFeesType } from '../../domain/docTypes';
import type { RInvoice } from '../../models/database';
import type { ScrollArea } from './sections/ScrollArea';
import type { OnboardSteps } from './sections/tour';

interface ProviderSwitch {
  isSuppressed: boolean | null | undefined;
  updateSuppressedState: (enabled: boolean) => void;
  updateSuppressedStateAndPaymentMethods: (enabled: boolean) => void;
}

/** Sections of the Edit tab that other areas draw, with what each is given. */
export interface LateSections {
  BannerWrapper: {
    location: 'invoice-editor';
    isConvertedDocType?: boolean;
    oldDocId?: string;
    newDocId?: string | null;
    gutter: 'tight';
  };
  InvoicePaymentsStoreWrapper: {
    onboardOrigin: 'mobile-invoice-editor' | 'mobile-estimate-editor';
    setInvoiceFeesType: (feesType: PassingFeesType, fromPrompt: boolean) => void;
  };
  InvoicePaymentsSection: {
    invoiceRemoteId: string;
    navigateBackToInvoice: () => void;
    providers: Record<'stripe' | 'paypal', ProviderSwitch>;
  };
  AcornFinancingSection: {
    acornFinancing: boolean | null | undefined;
    onPress: (enabled: boolean) => void;
  };
  /** The first-invoice guide around the whole editor. */
  InvoiceOnboarding: {
    onOnboardingComplete: () => void;
    render: (guide: {
      onboardStep?: OnboardSteps;
      handleOnboardStepComplete: () => void;
    }) => ReactNode;
  };
  RequestReview: { scrollViewRef?: ScrollArea['view'] };
  InvoicePaymentsPassingFeesSection: {
    isNew: boolean;
    invoice: RInvoice;
    /** Gives whether any line was re-rated. */
    onButtonPressForMarkup: () => boolean;
    setInvoiceFeesType: (feesType: PassingFeesType) => void;
  };
}

type Provided = { [Name in keyof LateSections]?: ComponentType<LateSections[Name]> };

const provided: Provided = {};

/** Called at start-up by the areas that have them; until then their places stay empty. */
export const provideEditorSections = (sections: Provided): void =>
  void Object.assign(provided, sections);

export const isProvided = (name: keyof LateSections): boolean => provided[name] !== undefined;

export function LateSection<Name extends keyof LateSections>({
  name,
  ...props
}: { name: Name } & LateSections[Name]) {
  const Section = provided[name] as ComponentType<object> | undefined;
  return Section ? <Section {...props} /> : null;
}
