import type { ComponentType, ReactNode } from 'react';
import type { OnboardSteps } from './sections/tour';

/** Sections of the Edit tab that other areas draw, with what each is given. */
export interface LateSections {
  /** The first-invoice guide around the whole editor. */
  InvoiceOnboarding: {
    onOnboardingComplete: () => void;
    render: (guide: {
      onboardStep?: OnboardSteps;
      handleOnboardStepComplete: () => void;
    }) => ReactNode;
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
