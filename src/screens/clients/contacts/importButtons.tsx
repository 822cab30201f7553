import { type IntlShape, useIntl } from 'react-intl';
import { showActionSheet } from '../../../components/actionSheet';
import { alertError, showAlert } from '../../../components/alerts';
import { Button, type ButtonProps, SecondaryButton } from '../../../components/buttons';
import { Icon } from '../../../components/icons';
import { TransparentSection } from '../../../components/rows';
import { Text } from '../../../components/text';
import { useMobileVisualRefresh, useTheme } from '../../../components/theme';
import { logError } from '../../../diagnostics/logError';
import { appMessages, clientMessages } from '../../../i18n/messages';
import { openAppSettings } from '../../../platform/appSettings';
import { contacts } from '../../../platform/contacts';
import type { DeviceContact } from '../../../platform/contacts.types';

/** Starts what reads the contacts once the app may; otherwise shows the way to the settings. */
export async function contactPermissionGuard(
  intl: IntlShape,
  action: () => unknown,
): Promise<void> {
  try {
    if (await contacts.requestAccess()) {
      void action();
      return;
    }
    showAlert({
      title: '',
      message: intl.formatMessage(clientMessages.importContactsPermission),
      buttons: [
        { text: intl.formatMessage(appMessages.settings), onPress: () => void openAppSettings() },
        { text: intl.formatMessage(appMessages.cancel), style: 'cancel' },
      ],
    });
  } catch (error) {
    void logError(error, 'client');
    alertError(error, intl);
  }
}

let isPicking = false;

/** The device shows its list once, however often it is asked. */
async function pickOnce(): Promise<DeviceContact | undefined> {
  if (isPicking) return undefined;
  isPicking = true;
  try {
    return await contacts.pick();
  } finally {
    isPicking = false;
  }
}

interface ClientImportButtonProps {
  contactSelected: (contact: DeviceContact) => unknown;
}

/** Fills a client's form from the device's contacts; absent where there are none. */
export function ClientImportButton({ contactSelected }: ClientImportButtonProps) {
  const intl = useIntl();
  const isRefreshed = useMobileVisualRefresh();
  if (!contacts.canPick) return null;
  const importClient = async () => {
    const contact = await pickOnce();
    if (contact) await contactSelected(contact);
  };
  const text = intl.formatMessage(clientMessages.importContactsButton);
  const props = {
    accessibilityLabel: 'Import client button',
    onPress: () => void contactPermissionGuard(intl, importClient),
  };
  return (
    <TransparentSection>
      {isRefreshed ? (
        <SecondaryButton {...props}>{text}</SecondaryButton>
      ) : (
        <Button {...props}>
          <Text>{text}</Text>
        </Button>
      )}
    </TransparentSection>
  );
}

interface ClientEmailImportButtonProps extends Omit<ButtonProps, 'onPress' | 'children'> {
  emailSelected: (email: string) => unknown;
}

/** Takes one address of one contact. */
export function ClientEmailImportButton({ emailSelected, ...props }: ClientEmailImportButtonProps) {
  const intl = useIntl();
  const { colorPrimary } = useTheme();
  if (!contacts.canPick) return null;
  const importEmail = async () => {
    const emails = (await pickOnce())?.emails ?? [];
    if (emails.length < 2) {
      if (emails[0]) await emailSelected(emails[0]);
      return;
    }
    const index = await showActionSheet({
      options: [...emails, intl.formatMessage(appMessages.cancel)],
      cancelButtonIndex: emails.length,
    });
    const email = emails[index ?? -1];
    if (email) await emailSelected(email);
  };
  return (
    <Button
      {...props}
      accessibilityLabel="Import client button"
      onPress={() => void contactPermissionGuard(intl, importEmail)}
    >
      <Icon name="add" size={22} color={colorPrimary} />
    </Button>
  );
}
