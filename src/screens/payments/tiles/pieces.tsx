/*
 * Supplies the texts, strips and rows that go around the providers' tiles and know nothing of a
 * particular provider. They are plain functions of their props plus the translations from
 * react-intl, with no store reads, so a caller that wants them to follow an account must read the
 * store itself and pass the values down. Presses are likewise handed to the caller's callbacks.
 */
import { useIntl } from 'react-intl';
import { getNavigationIcon, Row } from '../../../components/containers';
import { Text } from '../../../components/text';
import { withColon } from '../../../i18n/formatting';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { settingsMessages } from '../../../i18n/messages/settingsMessages';
import {
  BoldedLink,
  LearnMoreText,
  PaddedAccountDetailsLabelText,
  PaddedAccountDetailsText,
  TrustStatementText,
} from '../../../payments/kit/texts';
import {
  PaddedAccountDetails,
  PaddedAccountDetailsRow,
  PaymentsBottomWarningSection,
  PaymentsBottomWarningText,
} from '../../../payments/kit/views';

export const TrustStatement = () => (
  <TrustStatementText>
    {useIntl().formatMessage(paymentsMessage.trustedByBusinesses)}
  </TrustStatementText>
);

/**
 * Has no press handler of its own although it looks like a link; the element around it has to
 * react. The explicit space is needed because JSX drops the line break between the two texts.
 */
export function LearnMore() {
  const { formatMessage } = useIntl();
  return (
    <LearnMoreText>
      {formatMessage(paymentsMessage.letYourCustomersPayTheirWay)}{' '}
      <BoldedLink>{formatMessage(paymentsMessage.learnMore)}</BoldedLink>
    </LearnMoreText>
  );
}

/**
 * Each field may be missing while the account's data is incomplete. The value is then left blank,
 * but the labels for the ID and the currency stay. A currency of "eur" is shown as "EUR".
 */
export interface AccountDetails {
  email?: string | null;
  merchantId?: string | null;
  currency?: string | null;
}

/** Which account of the provider is connected. */
export function SettingsAccountDetailsSection({ email, merchantId, currency }: AccountDetails) {
  const { formatMessage } = useIntl();
  return (
    <PaddedAccountDetails>
      <PaddedAccountDetailsText>{email}</PaddedAccountDetailsText>
      <PaddedAccountDetailsRow>
        <PaddedAccountDetailsText>
          <PaddedAccountDetailsLabelText>ID:</PaddedAccountDetailsLabelText> {merchantId}
        </PaddedAccountDetailsText>
        <PaddedAccountDetailsText>
          <PaddedAccountDetailsLabelText>
            {withColon(formatMessage(settingsMessages.currency))}
          </PaddedAccountDetailsLabelText>{' '}
          {currency?.toUpperCase()}
        </PaddedAccountDetailsText>
      </PaddedAccountDetailsRow>
    </PaddedAccountDetails>
  );
}

interface WarningProps {
  message: string;
  /** Pressing anywhere on the strip does it. */
  action?: () => void;
  /**
   * Shown only together with an action; without one the strip is disabled, loses its button role
   * and drops this text.
   */
  actionText?: string;
}

/** The strip under a tile that says what is wrong. */
export const GreyWarningMessage = ({ message, action, actionText }: WarningProps) => (
  <PaymentsBottomWarningSection
    disabled={!action}
    role={action ? 'button' : undefined}
    onPress={action}
  >
    <PaymentsBottomWarningText>{message}</PaymentsBottomWarningText>
    {action ? <BoldedLink>{actionText}</BoldedLink> : null}
  </PaymentsBottomWarningSection>
);

interface ManageAccountProps {
  manageAccountText: string;
  handlePress: () => void;
}

/** Leads out to the provider's own pages. */
export const ManageAccountButton = ({ manageAccountText, handlePress }: ManageAccountProps) => (
  <Row
    clickable
    centerRight
    onPress={handlePress}
    left={<Text>{manageAccountText}</Text>}
    right={getNavigationIcon('external')}
  />
);
