import { useIntl } from 'react-intl';
import { ScreenBackground, ScreenScrollView } from '../../components/containers';
import { MultilineFieldLarge } from '../../components/form';
import { Row, Section, StrongRowText } from '../../components/rows';
import { SettingKeys } from '../../domain/settingKeys';
import { invoiceMessages, settingsMessages } from '../../i18n/messages';
import { getSetting, SettingType, saveChangedSettings } from '../../models/settings';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { useScreenForm } from '../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';

type Props = ScreenProps<'DefaultNotesScreen'>;

export const defaultNotesNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({ title: settingsMessages.defaultNotes, backLabel: 'Default notes back', route });

const storedNotes = () => ({
  invoice: getSetting<string>(SettingKeys.DefaultInvoiceNote) ?? '',
  estimate: getSetting<string>(SettingKeys.DefaultEstimateNote) ?? '',
});

const fields = [
  {
    name: 'invoice',
    title: invoiceMessages.invoiceListTitle,
    accessibilityLabel: 'Default invoice note field',
  },
  {
    name: 'estimate',
    title: invoiceMessages.estimateListTitle,
    accessibilityLabel: 'Default estimate note field',
  },
];

export function DefaultNotesScreen({ navigation }: Props) {
  const intl = useIntl();
  const form = useScreenForm({
    navigation,
    getInitialValues: storedNotes,
    save: ({ invoice, estimate }) =>
      saveChangedSettings([
        { name: SettingKeys.DefaultInvoiceNote, value: invoice, type: SettingType.Str },
        { name: SettingKeys.DefaultEstimateNote, value: estimate, type: SettingType.Str },
      ]),
  });
  useUnfinishedForm(form);
  return (
    <ScreenBackground>
      <ScreenScrollView>
        {fields.map(({ title, ...field }) => (
          <Section key={field.name}>
            <Row strong left={<StrongRowText>{intl.formatMessage(title)}</StrongRowText>} />
            <MultilineFieldLarge
              {...field}
              form={form}
              placeholder={intl.formatMessage(settingsMessages.defaultNotesPlaceholder)}
            />
          </Section>
        ))}
      </ScreenScrollView>
    </ScreenBackground>
  );
}
