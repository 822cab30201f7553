/*
 * Turns the chosen payment options into entries for the settings store. The fee type and the
 * always-add switch go together: without a fee type, { qrCodeEnabled: true } gives one entry, and
 * with one it gives three, even if alwaysAddSurcharge is still undefined.
 */
import { SettingKeys } from '../../../domain/settingKeys';
import { type PaymentInstructions, type SettingEntry, SettingType } from '../../../models/settings';

export type PaymentOptions = Pick<
  PaymentInstructions,
  'qrCodeEnabled' | 'feesType' | 'alwaysAddSurcharge'
>;

/** What was never chosen isn't stored either. */
export const optionSettings = ({
  qrCodeEnabled,
  feesType,
  alwaysAddSurcharge,
}: PaymentOptions): SettingEntry[] => [
  { name: SettingKeys.PaymentQRCodeEnabled, value: qrCodeEnabled, type: SettingType.Bool },
  ...(feesType === undefined
    ? []
    : [
        { name: SettingKeys.PaymentFeesType, value: feesType, type: SettingType.Num },
        {
          name: SettingKeys.PaymentAlwaysAddSurcharge,
          value: alwaysAddSurcharge,
          type: SettingType.Bool,
        },
      ]),
];
