import type { OnboardingForm } from '../onboardingForm';

/** What the host hands to every step. */
export interface StepProps {
  /** Watched field by field: the host doesn't draw again when it changes. */
  form: OnboardingForm;
  /** Keeps this step's answers and goes on to the next step. */
  onContinue: () => void;
  /** Sets the account up and opens a new document of the kind, or the list. */
  onFinished: (destination: string) => void;
}
