import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { restoreDocVersion } from '../../../backend/versionHistory';
import { syncStore } from '../../../backend/sync/syncStore';
import { showActionSheet } from '../../../components/actionSheet';
import { SecondaryButton } from '../../../components/buttons';
import { useOnceAtATime } from '../../../components/onceAtATime';
import { Section } from '../../../components/rows';
import type { DocTypes } from '../../../domain/docTypes';
import { appMessages, invoiceMessages } from '../../../i18n/messages';
import {
  expectOlderVersion,
  getInvoiceByRemoteId,
  keepOlderVersion,
} from '../../../models/documents/record';
import { markNeeded } from '../../../models/photos';
import { navigateToInvoice } from '../../../navigation/navigationService';
import { ensureInvoiceInSync } from '../../../seams/sync';
import { versionHistoryStore } from '../../../stores/versionHistoryStore';
import { Busy } from './Busy';
import { keepPayments } from './keepPayments';
import { tellOfFailure } from './tellOfFailure';
import { toDate } from './versionTexts';

interface Props {
  docType: DocTypes;
  versionId: string;
  invoiceRemoteId: string;
  /** What had been paid when the version was stored. */
  versionPayments: readonly object[];
}

/** Pictures that were deleted with their place in the document are needed again once they have it back. */
function keepPictures(remoteId: string): void {
  const { photos = [], signature } = getInvoiceByRemoteId(remoteId) ?? {};
  for (const id of [...photos.map(({ photoRemoteId }) => photoRemoteId), signature]) markNeeded(id);
}

async function restore(
  { docType, versionId, invoiceRemoteId, versionPayments }: Props,
  isStillHere: () => boolean,
): Promise<void> {
  // What was typed here last belongs into the backup, and must not be pushed over the restored document.
  await ensureInvoiceInSync(invoiceRemoteId);
  // This may be the second try of a restore whose answer got lost.
  keepPictures(invoiceRemoteId);
  const before = getInvoiceByRemoteId(invoiceRemoteId);
  const { msgDocVersion } = await restoreDocVersion({ versionId, invoiceRemoteId });
  expectOlderVersion(invoiceRemoteId);
  await syncStore.sync();
  keepOlderVersion(invoiceRemoteId);
  keepPictures(invoiceRemoteId);
  if (before) await keepPayments(invoiceRemoteId, { versionPayments, before });
  // Who has gone on to something else meanwhile is left there; the open document follows the restored one.
  if (!isStillHere()) return;
  versionHistoryStore.takeUp(invoiceRemoteId);
  versionHistoryStore.updateDocVersion({
    id: '',
    createdAt: null,
    restoredCreatedAt: toDate(msgDocVersion?.restoredCreatedAt),
  });
  navigateToInvoice(docType, invoiceRemoteId);
}

/** Makes the version that shows the document again, after a question. */
export function RestoreDocVersionButton(props: Props) {
  const intl = useIntl();
  const navigation = useNavigation();
  const [isRestoring, setRestoring] = useState(false);

  const onRestore = useOnceAtATime(async () => {
    const answer = await showActionSheet({
      title: intl.formatMessage(invoiceMessages.restoreMessage),
      options: [
        intl.formatMessage(invoiceMessages.restore),
        intl.formatMessage(appMessages.cancel),
      ],
      destructiveButtonIndex: 0,
      cancelButtonIndex: 1,
    });
    if (answer !== 0) return;
    setRestoring(true);
    try {
      await restore(props, () => navigation.isFocused());
    } catch (error) {
      tellOfFailure('version-restore', error, intl);
    } finally {
      setRestoring(false);
    }
  });

  if (isRestoring) return <Busy />;
  return (
    <Section>
      <SecondaryButton
        accessibilityLabel="Restore doc version"
        testID="restoreDocVersionButton"
        onPress={() => void onRestore()}
      >
        {intl.formatMessage(invoiceMessages.restore)}
      </SecondaryButton>
    </Section>
  );
}
