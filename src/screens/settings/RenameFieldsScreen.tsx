import { type IntlShape, useIntl } from 'react-intl';
import { ScreenBackground, ScreenScrollView } from '../../components/containers';
import { SwitchField, TextField } from '../../components/form';
import { HorizontalSeparator, Section } from '../../components/rows';
import { succeeds } from '../../components/succeeds';
import { maxCharacterError } from '../../components/validators';
import { SettingKeys } from '../../domain/settingKeys';
import { invoiceMessages, onboardingMessages, settingsMessages } from '../../i18n/messages';
import {
  getSetting,
  type SettingEntry,
  SettingType,
  saveChangedSettings,
} from '../../models/settings';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { useScreenForm } from '../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';
import { trackSettingChange } from './trackSettingChange';

type Props = ScreenProps<'RenameFieldsScreen'>;

export const renameFieldsNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({ title: settingsMessages.customize, backLabel: 'Customize back', route });

/** A column of a document has no room for more. */
const LONGEST_HEADING = 20;

const labels = [
  {
    name: 'renameInvoiceTitle',
    key: SettingKeys.RenameInvoiceTitle,
    label: invoiceMessages.invoiceTitleLabel,
    placeholder: invoiceMessages.invoiceTitle,
    accessibilityLabel: 'Rename invoice title',
  },
  {
    name: 'renameEstimateTitle',
    key: SettingKeys.RenameEstimateTitle,
    label: invoiceMessages.estimateTitleLabel,
    placeholder: invoiceMessages.estimateTitle,
    accessibilityLabel: 'Rename estimate title',
  },
  {
    name: 'renameBusinessNumber',
    key: SettingKeys.RenameCompanyBusinessNumber,
    label: onboardingMessages.businessNumber,
    placeholder: onboardingMessages.businessNumberPlaceholder,
    accessibilityLabel: 'Rename business number',
  },
  {
    name: 'renameItemQuantity',
    key: SettingKeys.RenameItemQuantity,
    label: settingsMessages.quantityLabel,
    placeholder: invoiceMessages.quantityLabelPlaceholder,
    accessibilityLabel: 'Rename quantity label',
    isHeading: true,
  },
  {
    name: 'renameItemRate',
    key: SettingKeys.RenameItemRate,
    label: settingsMessages.unitCostLabel,
    placeholder: invoiceMessages.rateLabelPlaceholder,
    accessibilityLabel: 'Rename unit cost label',
    isHeading: true,
  },
] as const;

/** Some languages have one long word on either side. */
const smaller = { fontSize: 13 };
const smallerLabel = { ...smaller, maxWidth: '50%' } as const;

type Labels = Record<(typeof labels)[number]['name'], string> & { showQuantityRate: boolean };

const storedLabels = (): Labels =>
  ({
    ...Object.fromEntries(labels.map(({ name, key }) => [name, getSetting<string>(key) ?? ''])),
    showQuantityRate: !getSetting<boolean>(SettingKeys.InvoiceHideQuantityAndRate),
  }) as Labels;

const labelErrors = (intl: IntlShape, values: Labels) =>
  Object.fromEntries(
    labels
      .filter(field => 'isHeading' in field && values[field.name].length > LONGEST_HEADING)
      .map(({ name, label }) => [
        name,
        maxCharacterError(intl, intl.formatMessage(label), LONGEST_HEADING),
      ]),
  );

const settingsOf = (values: Labels): SettingEntry[] => [
  ...labels.map(({ name, key }) => ({ name: key, value: values[name], type: SettingType.Str })),
  {
    name: SettingKeys.InvoiceHideQuantityAndRate,
    value: !values.showQuantityRate,
    type: SettingType.Bool,
  },
];

export function RenameFieldsScreen({ navigation }: Props) {
  const intl = useIntl();
  const form = useScreenForm<Labels>({
    navigation,
    getInitialValues: storedLabels,
    validate: values => labelErrors(intl, values),
    save: values => void succeeds(() => saveChangedSettings(settingsOf(values)), intl),
  });
  useUnfinishedForm(form);
  return (
    <ScreenBackground>
      <ScreenScrollView>
        <Section>
          {labels.map(({ name, key, label, placeholder, accessibilityLabel }) => (
            <TextField
              key={name}
              form={form}
              name={name}
              label={intl.formatMessage(label)}
              labelStyle={smallerLabel}
              style={smaller}
              placeholder={intl.formatMessage(placeholder)}
              accessibilityLabel={accessibilityLabel}
              onBlur={() => trackSettingChange(key, form.values[name])}
            />
          ))}
          <HorizontalSeparator />
          <SwitchField
            form={form}
            name="showQuantityRate"
            clickable
            label={intl.formatMessage(settingsMessages.quantityAndUnitCostSwitch)}
            secondaryLabel={intl.formatMessage(
              settingsMessages.quantityAndUnitCostSwitchDescription,
            )}
            accessibilityLabel="Show quantity and unit cost toggle"
            onToggle={isShown =>
              trackSettingChange(SettingKeys.InvoiceHideQuantityAndRate, !isShown)
            }
          />
        </Section>
      </ScreenScrollView>
    </ScreenBackground>
  );
}
