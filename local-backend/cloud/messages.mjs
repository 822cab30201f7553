/** What the backend learns of an e-mail after it was sent; the next sync brings it to the devices. */
export default function messageStatus(Parse, context) {
  const { asServer } = context;
  /** E-mails read before the device has told that they were sent. */
  const openedEarly = new Set();
  context.onReset(() => openedEarly.clear());

  const setOpened = message => {
    const now = Date.now();
    return message.save(
      { updated: now, status: { eventType: 'opened', eventTime: now } },
      asServer,
    );
  };

  context.markOpened = async (account, remoteId) => {
    const message = await new Parse.Query('Msg')
      .equalTo('remoteId', remoteId)
      .equalTo('account', account)
      .first(asServer);
    const eventType = message?.get('status')?.eventType;
    // Written now, it would be lost under the device's own "sent".
    if (eventType === 'sending') openedEarly.add(remoteId);
    else if (eventType === 'sent' || eventType === 'delivered') await setOpened(message);
  };

  Parse.Cloud.afterSave('Msg', async ({ object }) => {
    if (object.get('status')?.eventType !== 'sent') return;
    if (openedEarly.delete(object.get('remoteId'))) await setOpened(object);
  });
}
