import { useIntl } from 'react-intl';
import { SecondaryButton } from '../../../components/buttons';
import { Section } from '../../../components/rows';
import { invoiceMessages } from '../../../i18n/messages';

export function MarkPaidButton(props: { onPress: () => void; disabled: boolean }) {
  const title = useIntl().formatMessage(invoiceMessages.markPaid);
  return (
    <Section>
      <SecondaryButton {...props} accessibilityLabel={title} testID="markPaidButton">
        {title}
      </SecondaryButton>
    </Section>
  );
}
