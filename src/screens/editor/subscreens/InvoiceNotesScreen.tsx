import { useIntl } from 'react-intl';
import { ScreenScrollView } from '../../../components/containers';
import { MultilineFieldLarge, SwitchField } from '../../../components/form';
import { Section } from '../../../components/rows';
import { DocTypes } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoiceSetting } from '../../../models/database';
import { SettingType, setSetting } from '../../../models/settings';
import type { ScreenProps, WithBack } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import { useDocumentForm } from './useDocumentForm';

declare module '../../../navigation/routes' {
  interface EditorFormParams {
    InvoiceNotesScreen: {
      settings: Partial<RInvoiceSetting>;
      docType: DocTypes;
      onSubmit: (notes: Pick<RInvoiceSetting, 'comment'>) => unknown;
    } & WithBack;
  }
}

type Props = ScreenProps<'InvoiceNotesScreen'>;
type Notes = Partial<RInvoiceSetting> & { saveAsDefault: boolean };

export const invoiceNotesScreenNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: invoiceMessages.additionalDetailsTitle,
    backLabel: 'Invoice notes back',
    route,
  });

export function InvoiceNotesScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const form = useDocumentForm<Notes>({
    navigation,
    getInitialValues: () => ({ ...params.settings, saveAsDefault: false }),
    toResult: values => [values],
    beforeHanding({ saveAsDefault, comment }) {
      if (!saveAsDefault) return;
      const isEstimate = params.docType === DocTypes.DOCTYPE_ESTIMATE;
      const key = isEstimate ? SettingKeys.DefaultEstimateNote : SettingKeys.DefaultInvoiceNote;
      // An empty note is a choice too: new documents then start without one.
      void setSetting(key, comment ?? '', SettingType.Str);
    },
    hand: params.onSubmit,
  });
  return (
    <ScreenScrollView>
      <Section>
        <MultilineFieldLarge
          form={form}
          name="comment"
          placeholder={intl.formatMessage(invoiceMessages.notesPlaceholder)}
          accessibilityLabel="Invoice notes field"
        />
      </Section>
      <Section>
        <SwitchField
          form={form}
          name="saveAsDefault"
          clickable
          label={intl.formatMessage(invoiceMessages.saveAsDefault)}
          accessibilityLabel="Invoice notes set default"
        />
      </Section>
    </ScreenScrollView>
  );
}
