import { makeAutoObservable } from 'mobx';
import { BrazeCustomAttributes, markMoment } from '../../../diagnostics/messaging';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { OnboardSteps } from '../../editor/sections/tour';

const track = (moment: string) => void trackEvent({ name: `invoice-onboarding-${moment}` });

/** The way through a first invoice: a client, then an item. */
export class InvoiceGuide {
  /** None once the guide has ended. */
  onboardStep: OnboardSteps | undefined = OnboardSteps.SelectClient;

  /** `onEnd` runs in the same update that clears the step, so the editor never draws inside an ended guide. */
  constructor(private readonly onEnd: () => void) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  start(): void {
    track('start');
    markMoment(BrazeCustomAttributes.INVOICE_ONBOARDING_START);
  }

  handleOnboardStepComplete(): void {
    // The editor also reports when it draws without a step; by then everything has been told.
    if (!this.onboardStep) return;
    if (this.onboardStep === OnboardSteps.SelectClient) {
      track('fill-client');
      this.onboardStep = OnboardSteps.SelectItem;
      return;
    }
    track('fill-item');
    track('finish');
    this.end();
  }

  handleSkip(): void {
    track('skip');
    this.end();
  }

  private end(): void {
    markMoment(BrazeCustomAttributes.INVOICE_ONBOARDING_FINISH);
    this.onboardStep = undefined;
    this.onEnd();
  }
}
