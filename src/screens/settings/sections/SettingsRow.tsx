import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import {
  NavigationRow,
  type NavigationRowProps,
  Row,
  StrongRowText,
} from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import type { MessageDefinition } from '../../../i18n/messages';

interface SettingsRowProps extends Omit<NavigationRowProps, 'left'> {
  title: MessageDefinition | ReactNode;
  /** A smaller line below: a message, or a text that is ready to be shown. */
  subtitle?: MessageDefinition | string;
}

const isMessage = (text: unknown): text is MessageDefinition =>
  typeof text === 'object' && text !== null && 'defaultMessage' in text;

/** A row of the settings that leads somewhere or starts something. */
export function SettingsRow({ title, subtitle, ...row }: SettingsRowProps) {
  const intl = useIntl();
  return (
    <NavigationRow
      separator
      {...row}
      left={
        <>
          {isMessage(title) ? <Text>{intl.formatMessage(title)}</Text> : title}
          {subtitle ? (
            <SecondaryText>
              {isMessage(subtitle) ? intl.formatMessage(subtitle) : subtitle}
            </SecondaryText>
          ) : null}
        </>
      }
    />
  );
}

interface CardTitleProps {
  title: MessageDefinition;
  accessibilityLabel: string;
}

export const CardTitle = ({ title, accessibilityLabel }: CardTitleProps) => (
  <Row
    strong
    accessibilityLabel={accessibilityLabel}
    left={<StrongRowText>{useIntl().formatMessage(title)}</StrongRowText>}
  />
);
