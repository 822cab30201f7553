import { ScreenOverlay } from '../../../components/containers';
import type { OnboardSteps } from './tour';

export const TourScreenOverlay = ({ onboardStep }: { onboardStep?: OnboardSteps }) =>
  onboardStep ? <ScreenOverlay /> : null;
