import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { SwitchField, useForm } from '../../../components/form';
import { HorizontalSeparator, Section } from '../../../components/rows';
import { succeeds } from '../../../components/succeeds';
import { exportInvoicesToCsv } from '../../../delivery/csvExports';
import { isClientSignatureEnabled, useFlags } from '../../../diagnostics/flags';
import { trackLinkTap } from '../../../diagnostics/trackEvent';
import { SettingKeys } from '../../../domain/settingKeys';
import { expenseMessages, invoiceMessages, settingsMessages } from '../../../i18n/messages';
import { getColor, getTemplate, saveDesign } from '../../../models/documentDesign';
import {
  getPaymentInstructions,
  getSetting,
  SettingType,
  setSetting,
} from '../../../models/settings';
import { prepareDesigns } from '../../designs/TemplateWebview';
import { expenseStore } from '../../expenses/expenseStore';
import { storedBusinessInfo } from '../businessInfo';
import { storedTaxes } from '../taxes';
import { trackSettingChange } from '../trackSettingChange';
import { CardTitle, SettingsRow } from './SettingsRow';
import { TextWithNewBadge } from './TextWithNewBadge';

const switches = {
  sendCopy: SettingKeys.EmailCopySender,
  signatureRequired: SettingKeys.EstimateSignatureRequired,
} as const;
type SwitchName = keyof typeof switches;

const isOn = (name: SwitchName) => Boolean(getSetting<boolean>(switches[name]));

/** The switches are rows among others here, not fields of a form. */
const rowTitle = { fontWeight: 'normal' } as const;

/** Everything that new documents start with. */
export function InvoiceSection() {
  const intl = useIntl();
  const text = intl.formatMessage;
  const { navigate } = useNavigation();
  const flags = useFlags(['acorn_financing_mobile', 'expenses', 'invoice_custom_template']);
  const form = useForm({
    initialValues: { sendCopy: isOn('sendCopy'), signatureRequired: isOn('signatureRequired') },
    onSubmit: () => undefined,
  });

  /** The switch shows what is stored, also when storing fails. */
  const store = async (name: SwitchName, value: boolean): Promise<boolean> => {
    const isStored = await succeeds(
      () => setSetting(switches[name], value, SettingType.Bool),
      intl,
    );
    if (!isStored) form.setFieldValue(name, isOn(name));
    return isStored;
  };

  const requestSignatures = async (isRequired: boolean) => {
    if (await store('signatureRequired', isRequired))
      trackSettingChange(switches.signatureRequired, isRequired);
  };

  useEffect(prepareDesigns, []);
  const openTemplates = () => {
    void trackLinkTap({ 'link-text': 'Template' });
    navigate('InvoiceTemplateNavigator', {
      color: getColor(),
      template: getTemplate(),
      onBack: (color?: string, template?: number) =>
        void succeeds(() => saveDesign(color, template), intl),
    });
  };

  return (
    <Section>
      <CardTitle title={invoiceMessages.invoiceTitle} accessibilityLabel="Invoice title" />
      <SettingsRow
        title={settingsMessages.businessDetailsTitle}
        subtitle={settingsMessages.businessDetailsSubTitle}
        accessibilityLabel="Business info button"
        onPress={() => navigate('BusinessInfoScreen', { businessInfo: storedBusinessInfo() })}
      />
      {flags.acorn_financing_mobile.enabled ? (
        <SettingsRow
          title={<TextWithNewBadge prefix={text(settingsMessages.consumerFinancingTitle)} />}
          accessibilityLabel="Consumer Financing"
          onPress={() =>
            navigate('ConsumerFinancingScreen', {
              acornFinancing: getSetting<boolean>(SettingKeys.AcornFinancing),
            })
          }
        />
      ) : null}
      {flags.invoice_custom_template.enabled ? (
        <SettingsRow
          title={invoiceMessages.templatesTemplateTitle}
          subtitle={invoiceMessages.templatesTemplateSubtitle}
          accessibilityLabel="Invoice Template button"
          onPress={openTemplates}
        />
      ) : null}
      <SettingsRow
        title={invoiceMessages.manualPaymentMethods}
        subtitle={invoiceMessages.paymentInstructionsSubtitleChecks}
        accessibilityLabel="Payment instructions button"
        onPress={() =>
          navigate('PaymentInstructionsScreen', {
            paymentInstructions: getPaymentInstructions(),
          })
        }
      />
      <SettingsRow
        title={invoiceMessages.taxTypeLabel}
        accessibilityLabel="Taxes button"
        onPress={() => navigate('InvoiceTaxesScreen', { taxes: storedTaxes() })}
      />
      {isClientSignatureEnabled() ? (
        <>
          <SwitchField
            form={form}
            name="signatureRequired"
            clickable
            label={text(settingsMessages.requestEstimateSignatureLabel)}
            labelStyle={rowTitle}
            accessibilityLabel="Request client signature"
            onToggle={isRequired => void requestSignatures(isRequired)}
          />
          <HorizontalSeparator />
        </>
      ) : null}
      <SettingsRow
        title={settingsMessages.defaultNotes}
        accessibilityLabel="Default notes button"
        onPress={() => navigate('DefaultNotesScreen')}
      />
      <SettingsRow
        title={invoiceMessages.invoiceNumberLabel}
        accessibilityLabel="Invoice number button"
        onPress={() => navigate('InvoiceNumberScreen')}
      />
      {flags.expenses.enabled ? (
        <SettingsRow
          title={expenseMessages.exportSettingsButtonTitle}
          type="upload"
          accessibilityLabel="Expenses Export button"
          onPress={() => expenseStore.setShouldShowExpenseExportFiltersDialog(true)}
        />
      ) : null}
      <SettingsRow
        title={invoiceMessages.invoicesCSVExport}
        type="upload"
        accessibilityLabel="Export as Spreadsheet"
        onPress={() => void exportInvoicesToCsv()}
      />
      <SettingsRow
        title={settingsMessages.customize}
        accessibilityLabel="Invoice rename fields"
        onPress={() => navigate('RenameFieldsScreen')}
      />
      <SettingsRow
        title={settingsMessages.defaultEmailMessage}
        accessibilityLabel="Default email message button"
        onPress={() => navigate('DefaultEmailScreen')}
      />
      <SwitchField
        form={form}
        name="sendCopy"
        clickable
        label={text(settingsMessages.sendCopyLabel)}
        labelStyle={rowTitle}
        accessibilityLabel="Invoice send copy"
        onToggle={value => void store('sendCopy', value)}
      />
    </Section>
  );
}
