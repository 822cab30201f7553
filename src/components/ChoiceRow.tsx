import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { showActionSheet } from './actionSheet';
import { Row } from './rows';
import { FieldLabel, Text } from './text';
import { appMessages } from '../i18n/messages';

interface ChoiceRowProps<Value> {
  label: string;
  /** What is chosen now, as shown. */
  shown: string;
  accessibilityLabel?: string;
  options: readonly { label: string; value: Value }[];
  onChoose: (value: Value) => void;
}

/** A row that offers a list of choices; backing out of it changes nothing. */
export function ChoiceRow<Value>({
  label,
  shown,
  accessibilityLabel,
  options,
  onChoose,
}: ChoiceRowProps<Value>) {
  const intl = useIntl();
  const offer = async () => {
    Keyboard.dismiss();
    const index = await showActionSheet({
      options: [...options.map(option => option.label), intl.formatMessage(appMessages.cancel)],
      cancelButtonIndex: options.length,
    });
    const chosen = index === undefined ? undefined : options[index];
    if (chosen) onChoose(chosen.value);
  };
  return (
    <Row
      clickable
      separator
      centerRight
      onPress={() => void offer()}
      left={<FieldLabel>{label}</FieldLabel>}
      right={
        <Text accessibilityLabel={accessibilityLabel} style={{ textAlign: 'right' }}>
          {shown}
        </Text>
      }
    />
  );
}
