import { useState } from 'react';
import { useIntl } from 'react-intl';
import { ScreenBackground, ScreenScrollView } from '../../components/containers';
import { TextField } from '../../components/form';
import { HorizontalSeparator, Section } from '../../components/rows';
import { invoiceMessages } from '../../i18n/messages';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { useScreenForm } from '../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';
import { numberErrors, saveNumbers, storedNumbers } from './documentNumbers';

type Props = ScreenProps<'InvoiceNumberScreen'>;

export const invoiceNumberNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: invoiceMessages.invoiceNumberLabel,
    backLabel: 'Invoice number back',
    route,
  });

export function InvoiceNumberScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const [opened] = useState(storedNumbers);
  const form = useScreenForm({
    navigation,
    getInitialValues: () => opened,
    validate: values => numberErrors(intl, values),
    async save(values) {
      await saveNumbers(values, opened);
      await params?.onSubmit?.();
    },
  });
  useUnfinishedForm(form);
  const field = {
    form,
    maxLength: 15,
    autoCapitalize: 'characters',
    autoCorrect: false,
    // Not before anything was typed: a new account has no numbers yet, and that is no mistake.
    alwaysShowError: form.dirty,
  } as const;
  return (
    <ScreenBackground>
      <ScreenScrollView>
        <Section>
          <TextField
            {...field}
            name="invoiceNumber"
            label={text(invoiceMessages.invoiceNumberLabel)}
            placeholder={text(invoiceMessages.invoiceNumberPlaceholder)}
            accessibilityLabel="Invoice number"
          />
          <HorizontalSeparator />
          <TextField
            {...field}
            name="estimateNumber"
            label={text(invoiceMessages.estimateNumberLabel)}
            placeholder={text(invoiceMessages.estimateNumberPlaceholder)}
            accessibilityLabel="Estimate number"
          />
        </Section>
      </ScreenScrollView>
    </ScreenBackground>
  );
}
