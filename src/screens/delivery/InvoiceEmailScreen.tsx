import { useEffect, useMemo, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard, StyleSheet, View } from 'react-native';
import { alertError, alertMessage } from '../../components/alerts';
import { askToDiscard } from '../../components/backHandler';
import { readableColumn, ScreenBackground, ScreenScrollView } from '../../components/containers';
import { Fab } from '../../components/floating';
import { MultilineFieldLarge, ThemedSwitch, unwatched, useForm } from '../../components/form';
import { Icon } from '../../components/icons';
import { useOnceAtATime } from '../../components/onceAtATime';
import { Row, Section, StrongRowText } from '../../components/rows';
import { Text } from '../../components/text';
import { useTheme } from '../../components/theme';
import { EmailType } from '../../delivery/emailType';
import { documentToSend } from '../../delivery/documentToSend';
import { logError } from '../../diagnostics/logError';
import { DocTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import { documentTitle } from '../../i18n/documentTitle';
import { formatCurrency } from '../../i18n/formatting';
import { invoiceMessages } from '../../i18n/messages';
import { RInvoice, useRecord } from '../../models/database';
import { calculate } from '../../models/documents/totals';
import { SettingType, setSetting } from '../../models/settings';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { useLeaving } from '../../navigation/useLeaving';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';
import { EmailRecipientField } from './EmailRecipientField';
import { ClientEmailImportButton } from '../clients/contacts/importButtons';
import { addTypedEmail, emailErrors, type EmailValues, initialEmail } from './emailForm';
import { sendInvoice } from './sendInvoice';

type Props = ScreenProps<'InvoiceEmailScreen'>;

export const invoiceEmailNavigationOptions = ({ route }: Props) =>
  subScreenHeader({
    title:
      route.params.docType === DocTypes.DOCTYPE_ESTIMATE
        ? invoiceMessages.emailEstimate
        : invoiceMessages.emailInvoice,
    backLabel: 'Invoice email back',
    route,
  });

function findDocument(remoteId: string): { document: RInvoice } | { problem: unknown } {
  try {
    return { document: documentToSend(remoteId) };
  } catch (problem) {
    return { problem };
  }
}

/** Mails one document, or a reminder of it. */
export function InvoiceEmailScreen(props: Props) {
  const { navigation, route } = props;
  const intl = useIntl();
  const [found] = useState(() => findDocument(route.params.invoiceRemoteId));
  const problem = 'problem' in found ? found.problem : undefined;

  useEffect(() => {
    if (!problem) return;
    void logError(problem, 'email');
    alertError(problem, intl, () => navigation.goBack());
    // The alert is shown once, whatever language the app changes to meanwhile.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [problem]);

  return (
    <ScreenBackground>
      {'document' in found ? <EmailForm {...props} document={found.document} /> : null}
    </ScreenBackground>
  );
}

function EmailForm({ navigation, route, document }: Props & { document: RInvoice }) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const theme = useTheme();
  const emailType = route.params.emailType as EmailType;
  const [initialValues] = useState(() => initialEmail(document, emailType, intl));
  // The client may pay while this is open.
  const stored = useRecord(RInvoice, document.remoteId) ?? document;
  const balance = useMemo(() => formatCurrency(calculate(stored).balance), [stored]);
  const [saveMessageAsDefault, setSaveMessageAsDefault] = useState(false);
  const isSent = useRef(false);

  const showHistory = () => {
    const { docType, remoteId: id } = document;
    const title = text(documentTitle(docType));
    // Goes back to the document where it is open below. Opened a second time, it could be edited in
    // two places, and the older one would win.
    navigation.popTo(
      'InvoiceNavigator',
      { screen: 'History', id, docType: docType as DocTypes, title },
      { merge: true },
    );
  };

  const onSubmit = ({ overrideToEmail, message }: EmailValues) => {
    // Taps while the screen slides away.
    if (isSent.current) return;
    isSent.current = true;
    forgetTyping();
    if (saveMessageAsDefault) {
      setSetting(SettingKeys.EmailDefaultMessage, message, SettingType.Str).catch(error =>
        logError(error, 'email'),
      );
    }
    const latest = findDocument(document.remoteId);
    sendInvoice('document' in latest ? latest.document : document, {
      overrideToEmail,
      // The backend puts the message into the e-mail's page.
      message: message.replaceAll('<', '&lt;'),
      emailType,
    });
    Keyboard.dismiss();
    showHistory();
  };

  const form = useForm<EmailValues>({
    initialValues,
    validate: values => emailErrors(values, intl),
    onSubmit,
  });
  const origin = {
    documentId: document.remoteId,
    docType: document.docType as DocTypes,
    screen: 'InvoiceEmailScreen' as const,
    emailType,
  };
  const forgetTyping = useUnfinishedForm(form, origin, { isStoredWhenRemoved: false });

  const leave = useOnceAtATime(async () => {
    const isKept =
      unwatched(form).dirty && !(await askToDiscard(text(invoiceMessages.emailDiscard), intl));
    if (!isKept) navigation.goBack();
  });
  useLeaving(leave, { byEnter: false });

  const onAddEmail = (): boolean => {
    const current = unwatched(form);
    if (!current.values.emailInput) return true;
    const result = addTypedEmail(current.values);
    if ('refusal' in result) {
      const { title, message } = result.refusal;
      alertMessage({ title: text(title), message: text(message), intl });
      return false;
    }
    current.setValues({ overrideToEmail: result.added, emailInput: '' });
    current.setFieldTouched('overrideToEmail');
    return true;
  };

  const onPickEmail = (email: string) => {
    const { values, setFieldValue, setFieldTouched } = unwatched(form);
    setFieldValue('overrideToEmail', [values.overrideToEmail, email].filter(Boolean).join(', '));
    setFieldTouched('overrideToEmail');
  };

  const send = () => {
    // The address just added is in the form by the next turn.
    if (onAddEmail()) setTimeout(() => void unwatched(form).submitForm());
  };

  const toggleDefault = () => setSaveMessageAsDefault(isOn => !isOn);
  const { color } = theme.sectionCards.row.strong;

  return (
    <>
      <ScreenScrollView testID="invoiceEmailScreen" contentContainerStyle={styles.aboveButton}>
        <Section>
          <Row
            strong
            left={
              <View style={styles.attachment}>
                <Icon name="paperclip" size={18} color={color} />
                <StrongRowText>{`${document.invoiceNo ?? ''}.pdf`}</StrongRowText>
              </View>
            }
            right={<StrongRowText testID="invoiceEmailBalance">{balance}</StrongRowText>}
          />
          <View style={styles.recipients}>
            <View style={styles.grows}>
              <EmailRecipientField
                form={form}
                label={text(invoiceMessages.clientLabel)}
                accessibilityLabel="Email to field"
                onAddEmail={onAddEmail}
              />
            </View>
            <ClientEmailImportButton
              emailSelected={email => {
                // The typed address first, so that it isn't lost; it is in the form by the next turn.
                if (onAddEmail()) setTimeout(() => onPickEmail(email));
              }}
            />
          </View>
        </Section>
        <Section>
          <MultilineFieldLarge
            form={form}
            name="message"
            placeholder={text(invoiceMessages.sendInvoiceMessagePlaceholder)}
            accessibilityLabel="Email message"
          />
          {emailType === EmailType.Reminder ? null : (
            <Row
              clickable
              separator="top"
              accessibilityLabel="Email set default"
              accessibilityState={{ checked: saveMessageAsDefault }}
              // The switch itself is what the keyboard reaches.
              tabIndex={-1}
              pointerEvents="none"
              onPress={toggleDefault}
              centerRight
              left={<Text>{text(invoiceMessages.saveMessageAsDefault)}</Text>}
              right={
                <ThemedSwitch
                  value={saveMessageAsDefault}
                  accessibilityLabel={text(invoiceMessages.saveMessageAsDefault)}
                  onValueChange={toggleDefault}
                />
              }
            />
          )}
        </Section>
      </ScreenScrollView>
      <Fab iconName="send" accessibilityLabel="Email send fab" onPress={send} />
    </>
  );
}

const styles = StyleSheet.create({
  recipients: { flexDirection: 'row', alignItems: 'center' },
  grows: { flex: 1 },
  attachment: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  aboveButton: { ...readableColumn, paddingBottom: 88 },
});
