import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { SecondaryButton } from '../../components/buttons';
import { Section } from '../../components/rows';
import { useFlags } from '../../diagnostics/flags';
import { invoiceMessages } from '../../i18n/messages';
import { prepareDesigns } from './TemplateWebview';

/** Leads from a document's preview to the choice of its design. */
export function InvoiceTemplateButton({ onPress }: { onPress: () => void }) {
  const { formatMessage } = useIntl();
  const { invoice_custom_template: choice } = useFlags(['invoice_custom_template']);
  useEffect(prepareDesigns, []);
  if (!choice.enabled) return null;
  return (
    <Section>
      <SecondaryButton
        accessibilityLabel="Go to invoice templates"
        testID="navigateToTemplatesButton"
        onPress={onPress}
      >
        {formatMessage(invoiceMessages.templatesTemplateTitle)}
      </SecondaryButton>
    </Section>
  );
}
