import { useIntl } from 'react-intl';
import { alertMessage } from '../../../components/alerts';
import { DialogButton, DialogInput, HorizontalSeparator } from '../../../components/containers';
import { LinkText } from '../../../components/text';
import { appRateMessages } from '../../../i18n/messages';

interface Props {
  feedback: string;
  setFeedback: (feedback: string) => void;
  /** Sends what was said, and closes the dialog. */
  onSubmit: () => void;
  submitLabel: string;
}

/** The words that go with a rating. */
export function FeedbackForm({ feedback, setFeedback, onSubmit, submitLabel }: Props) {
  const intl = useIntl();
  const submit = () => {
    onSubmit();
    alertMessage({ intl, message: intl.formatMessage(appRateMessages.feedbackAppreciated) });
  };
  return (
    <>
      <HorizontalSeparator />
      <DialogInput
        autoFocus
        multiline
        placeholder={intl.formatMessage(appRateMessages.feedbackHint)}
        value={feedback}
        onChangeText={setFeedback}
      />
      <HorizontalSeparator />
      <DialogButton flex={false} accessibilityLabel={submitLabel} onPress={submit}>
        <LinkText>{intl.formatMessage(appRateMessages.submitFeedback)}</LinkText>
      </DialogButton>
    </>
  );
}
