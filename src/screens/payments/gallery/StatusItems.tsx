/*
 * Shows the setting items for each account status twice, under two values of
 * PaymentSettingProvider. The first pass has showTitle true and stripSetting false, the second the
 * reverse. EmphasizedInitial stands outside the provider and appears once.
 */
import { PaymentSettingProvider } from '../../../payments/kit/settingLayouts';
import { EmphasizedInitial } from '../../../payments/kit/EmphasizedInitial';
import {
  AcceptingSettingItem,
  ClosedSettingItem,
  DisabledSettingItem,
  InitialSettingItem,
  PauseSettingItem,
  PendingSettingItem,
} from '../../../payments/kit/statusItems';

/**
 * Fills the required handlers, so a press in the gallery starts nothing.
 */
const nothing = () => undefined;

/** What the settings say of a PayPal account, in long and in short. */
export const StatusItems = () => (
  <>
    {[false, true].map(stripSetting => (
      <PaymentSettingProvider
        key={`${stripSetting}`}
        value={{ showTitle: !stripSetting, stripSetting }}
      >
        <InitialSettingItem onPress={nothing} />
        <PendingSettingItem />
        <AcceptingSettingItem />
        <PauseSettingItem disableExpiresAfter="2026-03-05T12:00:00Z" />
        <DisabledSettingItem />
        <ClosedSettingItem />
      </PaymentSettingProvider>
    ))}
    <EmphasizedInitial connectToPayPal={nothing} goToLandingPage={nothing} />
  </>
);
