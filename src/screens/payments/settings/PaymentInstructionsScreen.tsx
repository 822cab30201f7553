import { type ComponentType } from 'react';
import { useIntl } from 'react-intl';
import { ScreenBackground, ScreenScrollView } from '../../../components/containers';
import {
  EmailField,
  type FieldProps,
  MultilineFieldLarge,
  TextField,
} from '../../../components/form';
import { Row, Section, StrongRowText } from '../../../components/rows';
import { SecondaryText } from '../../../components/text';
import { emailError, isEmailValid } from '../../../components/validators';
import { SettingKeys } from '../../../domain/settingKeys';
import { invoiceMessages } from '../../../i18n/messages/invoiceMessages';
import { getPaymentInstructions, SettingType, saveChangedSettings } from '../../../models/settings';
import type { ScreenProps } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import { useScreenForm } from '../../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../../navigation/useUnfinishedForm';
import { optionSettings } from './paymentSettings';

type Props = ScreenProps<'PaymentInstructionsScreen'>;

const settingOf = {
  paypalEmail: SettingKeys.PaymentPaypalEmail,
  cheque: SettingKeys.PaymentCheque,
  bank: SettingKeys.PaymentBank,
  other: SettingKeys.PaymentOther,
} as const;
type Name = keyof typeof settingOf;
const names = Object.keys(settingOf) as Name[];

interface Question {
  name: Name;
  title: keyof typeof invoiceMessages;
  placeholder: keyof typeof invoiceMessages;
  Field: ComponentType<FieldProps>;
}

const questions: readonly Question[] = [
  {
    name: 'paypalEmail',
    title: 'paymentInstructionsPaypalLabel',
    placeholder: 'paymentInstructionsPaypalPlaceholder',
    Field: EmailField,
  },
  {
    name: 'cheque',
    title: 'paymentInstructionsChequeLabel',
    placeholder: 'paymentInstructionsChequePlaceholder',
    Field: TextField,
  },
  {
    name: 'bank',
    title: 'paymentInstructionsLabel',
    placeholder: 'paymentInstructionsPlaceholder',
    Field: MultilineFieldLarge,
  },
  {
    name: 'other',
    title: 'paymentMethodOther',
    placeholder: 'paymentInstructionsOtherPlaceholder',
    Field: MultilineFieldLarge,
  },
];

export const paymentInstructionsNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: invoiceMessages.manualPaymentMethods,
    backLabel: 'Payment instructions back',
    route,
  });

function storedTexts(): Record<Name, string> {
  const { paypalEmail, cheque, bank, other } = getPaymentInstructions();
  return { paypalEmail, cheque, bank, other };
}

/** How clients can pay other than online. */
export function PaymentInstructionsScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const form = useScreenForm({
    navigation,
    getInitialValues: storedTexts,
    validate: ({ paypalEmail }) => ({
      paypalEmail:
        paypalEmail && !isEmailValid(paypalEmail) ? emailError(intl, 'Paypal email') : undefined,
    }),
    async save(values) {
      await saveChangedSettings([
        ...names.map(name => ({
          name: settingOf[name],
          value: values[name],
          type: SettingType.Str,
        })),
        // As they are now: a sync or a prompt may have changed them since the screen opened.
        ...optionSettings(getPaymentInstructions()),
      ]);
      await params?.onSubmit?.();
    },
  });
  useUnfinishedForm(form);
  return (
    <ScreenBackground>
      <ScreenScrollView>
        <SecondaryText style={{ padding: 12, textAlign: 'center' }}>
          {intl.formatMessage(invoiceMessages.paymentInstructionsSubtitle)}
        </SecondaryText>
        {questions.map(({ name, title, placeholder, Field }) => (
          <Section key={name}>
            <Row
              strong
              left={<StrongRowText>{intl.formatMessage(invoiceMessages[title])}</StrongRowText>}
            />
            <Field
              form={form}
              name={name}
              placeholder={intl.formatMessage(invoiceMessages[placeholder])}
              accessibilityLabel={`Payment ${name === 'paypalEmail' ? 'paypal' : name} field`}
            />
          </Section>
        ))}
      </ScreenScrollView>
    </ScreenBackground>
  );
}
