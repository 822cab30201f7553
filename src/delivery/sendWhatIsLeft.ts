import { reaction } from 'mobx';
import { syncDespiteLostAnswer } from '../backend/sync/engine';
import { syncStore } from '../backend/sync/syncStore';
import { whileThingsArrive } from '../backend/withTimeout';
import { invoiceMessages } from '../i18n/messages/invoiceMessages';
import { staticIntl } from '../i18n/staticIntl';
import { realm } from '../models/database';
import { getMsgByRemoteId, getMsgsBeingSent, MsgStatusTypes } from '../models/messages';
import { setLoaderText } from '../seams/overlay';

/** On a dead connection signing out takes ten seconds more, and nobody should wait half a minute for all of it. */
const PATIENCE = 20_000;

/** What has been leaving for longer hangs on another device, which may never be opened again. */
const LONGEST_SENDING = 10 * 60_000;

const pause = () => new Promise(resolve => setTimeout(resolve, 200));

/**
 * Brings this device's edits and e-mails out, for as long as the line lets anything through and nobody calls it off, and
 * shows how far it is. Gives whether all have gone.
 */
export async function sendWhatIsLeft(calledOff: Promise<void>): Promise<boolean> {
  const emails = getMsgsBeingSent().filter(
    ({ status }) => Date.now() - (status?.eventTime?.getTime() ?? 0) < LONGEST_SENDING,
  );
  const isAny = (wanted: MsgStatusTypes) =>
    emails.some(({ remoteId }) => getMsgByRemoteId(remoteId)?.status?.eventType === wanted);
  let isWaitedFor = true;

  const send = async () => {
    await syncDespiteLostAnswer(syncStore);
    // Another tab may be sending them, so that only their records tell.
    while (isWaitedFor && isAny(MsgStatusTypes.SENDING)) {
      setLoaderText(staticIntl.formatMessage(invoiceMessages.sentStatusSending));
      await pause();
    }
    if (isWaitedFor && realm().hasUnpushed()) await syncStore.sync();
  };

  const stopShowing = reaction(
    () => syncStore.syncingStatus,
    status => setLoaderText(status),
    {
      fireImmediately: true,
    },
  );
  try {
    await Promise.race([whileThingsArrive(send(), PATIENCE), calledOff]);
    return !realm().hasUnpushed() && !isAny(MsgStatusTypes.FAILED_TO_SEND);
  } catch {
    return false;
  } finally {
    isWaitedFor = false;
    stopShowing();
    setLoaderText('');
  }
}
