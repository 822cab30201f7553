import { observer } from 'mobx-react-lite';
import type { ComponentProps, ReactNode } from 'react';
import { SwitchField } from '../../../components/form';
import { SettingKeys } from '../../../domain/settingKeys';
import { getSetting } from '../../../models/settings';
import { useRealmSettingListener } from '../../../models/useRealmSettingListener';
import { paypalStore, stripeStore } from '../../../payments/accounts/paymentsStore';
import { useIsEligibleForPassingFeesSurcharge } from '../../../payments/kit/eligibility';
import { PlatformValue } from '../../../platform/platformHelpers';

const regularLabel = { fontWeight: PlatformValue('400', 'normal') } as const;

/** Follows the stored setting, also while surcharges aren't chosen and it shows nothing. */
export function AlwaysAddSurchargeSwitchField({
  isSurchargeSelected,
  ...field
}: ComponentProps<typeof SwitchField> & { isSurchargeSelected: boolean }) {
  const { form, name } = field;
  useRealmSettingListener(SettingKeys.PaymentAlwaysAddSurcharge, () =>
    // Never stored stays so until it is chosen; the switch shows it as off.
    form.setFieldValue(name, getSetting<boolean>(SettingKeys.PaymentAlwaysAddSurcharge)),
  );
  return isSurchargeSelected ? <SwitchField labelStyle={regularLabel} {...field} /> : null;
}

/** Shows its content to accounts that can take surcharges. */
export const SurchargeWrapper = observer(function SurchargeWrapper({
  children,
}: {
  children: ReactNode;
}) {
  return useIsEligibleForPassingFeesSurcharge(paypalStore, stripeStore) ? children : null;
});
