import { beforeEach, expect, it, vi } from 'vitest';
import * as tracking from '../../../diagnostics/trackEvent';
import { InvoiceGuide } from './InvoiceGuide';

let told: string[];
let guide: InvoiceGuide;
beforeEach(() => {
  told = [];
  vi.spyOn(tracking, 'trackEvent').mockImplementation(async ({ name }) => void told.push(name));
  guide = new InvoiceGuide(() => told.push(`over, at ${guide.onboardStep}`));
});

it('ends once after client and item, however often the editor reports', () => {
  for (let reports = 0; reports < 4; reports += 1) guide.handleOnboardStepComplete();
  expect(told).toEqual([
    'invoice-onboarding-fill-client',
    'invoice-onboarding-fill-item',
    'invoice-onboarding-finish',
    'over, at undefined',
  ]);
});

it('can be skipped at once', () => {
  guide.handleSkip();
  guide.handleOnboardStepComplete();
  expect(told).toEqual(['invoice-onboarding-skip', 'over, at undefined']);
});
